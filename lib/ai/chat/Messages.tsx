/*
 * Draws the rows of a conversation: the person's own bubble, the Elder's reply, and the bubble
 * that waits while a reply is on its way. Every message passes through `toReadingDirection` before
 * it is shown, so the alignment and the marks in the text come from the same count of letters. A
 * reply hands its text on twice: prepared for the eye to `TypewriterText`, and as written to the
 * read-aloud button. Nothing here keeps state of its own; the time on the message decides how much
 * of a reply has been typed.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'

import { ReadAloudButton } from '@/lib/ai/chat/ReadAloudButton'
import { toReadingDirection } from '@/lib/ai/chat/readingDirection'
import { TypewriterText } from '@/lib/ai/chat/TypewriterText'
import type { ElderChatMessage } from '@/lib/ai/chat/useElderChat'
import type { GroundingSummary } from '@/lib/ai/web/liveWebContext'
import type { Elder } from '@/lib/core/region/elders'
import { alpha } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

/**
 * Shown whole at once, without the typing of a reply. The `own` style puts it at the end side of
 * the row, which is the left where the layout runs right to left.
 */
export function OwnMessage({ message }: { message: ElderChatMessage }) {
  const { text, direction } = toReadingDirection(message.text)
  return (
    <View style={[styles.bubble, styles.own]}>
      <Text style={[styles.text, styles.ownText, { direction }]}>{text}</Text>
    </View>
  )
}

interface ElderProps {
  elder: Elder
  /** Their colour, light enough to be read. */
  accent: string
}

/**
 * `language` goes to the voice alone. The side a reply is read from is worked out from its
 * letters, so an English answer within an Arabic conversation still runs left to right.
 */
interface ReplyProps extends ElderProps {
  message: ElderChatMessage
  language: string
}

export function ElderReply({ elder, accent, message, language }: ReplyProps) {
  // Only the shown text carries direction marks; the button below gets `message.text`.
  // `message.timestamp` is the start of the typing, so a reply that is mounted again later goes on
  // or stands complete instead of starting over.
  const { text, direction } = toReadingDirection(message.text)
  return (
    <View style={[styles.bubble, styles.elder, { borderColor: alpha(accent, 0.22) }]}>
      <View style={styles.heading}>
        <ElderAvatar elder={elder} size={28} />
        <Text style={[styles.name, { color: accent }]}>{elder.name}</Text>
        {/* Whether the answer helped is asked here, once there is a ledger that keeps it. */}
        <View style={styles.atEnd}>
          <ReadAloudButton
            id={message.id}
            text={message.text}
            language={language}
            accent={accent}
          />
        </View>
      </View>
      <TypewriterText
        text={text}
        since={message.timestamp}
        style={[styles.text, styles.elderText, { direction }]}
      />
      {message.grounding && <Grounding {...message.grounding} />}
    </View>
  )
}

/** When the answer's facts were fetched, and from which kinds of source. */
function Grounding({ at, sources }: GroundingSummary) {
  // The empty list of locales means the device's own, so the clock may read 14:05 or 02:05 PM
  // whatever language the Elder speaks.
  const time = new Date(at).toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' })
  return (
    <View style={styles.grounding}>
      <Icon name="pulse" size={14} color={KESRO_COLORS.truth} />
      <Text style={styles.note}>{`Live · ${time} · ${sources.join(', ')}`}</Text>
    </View>
  )
}

/**
 * Has the same bubble and heading as a reply, so little shifts when the answer takes its place.
 */
export function Thinking({ elder, accent }: ElderProps) {
  // With reduced motion the spinner goes, and the words alone say that an answer is coming.
  const isStill = useReducedMotion()
  return (
    <View style={[styles.bubble, styles.elder, { borderColor: alpha(accent, 0.22) }]}>
      <View style={styles.heading}>
        <ElderAvatar elder={elder} size={28} />
        <Text style={[styles.name, { color: accent }]}>{elder.name}</Text>
      </View>
      <View style={styles.thinking}>
        {!isStill && <ActivityIndicator size="small" color={accent} />}
        <Text style={styles.wait}>Gathering wisdom...</Text>
      </View>
    </View>
  )
}

/**
 * `bubble` goes first and `own` or `elder` after it, since later styles win. Corners and paddings
 * are named by start and end rather than left and right, so they turn with the layout.
 */
const styles = StyleSheet.create({
  bubble: {
    maxWidth: '85%',
    marginBottom: SP[4],
    marginHorizontal: SP[4],
    borderRadius: RAD.xl,
    borderWidth: 1,
  },
  own: {
    alignSelf: 'flex-end',
    paddingHorizontal: SP[4],
    paddingVertical: SP[3],
    borderEndEndRadius: RAD.xs,
    borderColor: 'rgba(0, 217, 255, 0.24)',
    backgroundColor: '#08222C',
  },
  elder: {
    alignSelf: 'flex-start',
    paddingBottom: SP[4],
    borderStartStartRadius: RAD.xs,
    backgroundColor: 'rgba(13, 11, 20, 0.92)',
  },
  heading: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[2],
    paddingStart: SP[3],
  },
  atEnd: { marginStart: 'auto' },
  name: { flexShrink: 1, fontFamily: FONT.semiBold, fontSize: 14, lineHeight: 20 },
  text: { fontFamily: FONT.regular, fontSize: 16, lineHeight: 25 },
  ownText: { color: '#A6F0FF' },
  elderText: { paddingHorizontal: SP[4], color: 'rgba(255, 255, 255, 0.94)' },
  grounding: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[2],
    marginTop: SP[3],
    paddingHorizontal: SP[4],
  },
  note: {
    flexShrink: 1,
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 12,
    lineHeight: 17,
    fontVariant: ['tabular-nums'],
  },
  thinking: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
  },
  wait: {
    flexShrink: 1,
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
  },
})
