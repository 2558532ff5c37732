/*
 * Shows the opening with the welcome until there is a first message, then a bar and a scrolling
 * conversation with that same welcome on top. useElderChat supplies the state, and its sendMessage
 * goes to both the prompt chips and the composer. The height left by the keyboard decides whether
 * the chips are shown, and the background and the opening share one figure for where the face
 * stands.
 */
import { useFocusEffect } from 'expo-router'
import { useCallback, useEffect, useMemo, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { AIBackground } from '@/lib/ai/chat/AIBackground'
import { Announcement } from '@/lib/ai/chat/Announcement'
import { Composer } from '@/lib/ai/chat/Composer'
import { Conversation } from '@/lib/ai/chat/Conversation'
import { Edge, GROUND } from '@/lib/ai/chat/Edge'
import { ElderBar } from '@/lib/ai/chat/ElderBar'
import { KeyboardRoom } from '@/lib/ai/chat/KeyboardRoom'
import { Opening, PORTRAIT_SIZE } from '@/lib/ai/chat/Opening'
import { PromptChips } from '@/lib/ai/chat/PromptChips'
import { stopReading } from '@/lib/ai/chat/readAloud'
import { useElderChat } from '@/lib/ai/chat/useElderChat'
import { KESRO_COLORS } from '@/lib/ui/palette'

// With the keyboard open on a small phone, all that is left goes to the conversation.
const LEAST_ROOM = 440

/** The conversation with the Elder of the person's region. */
export default function ElderChatScreen() {
  const { top } = useSafeAreaInsets()
  // A fifth of the window's height, 160 on a window of 800, but at least half the portrait and 20
  // more, so that its top isn't cut off.
  const faceAt = Math.max(PORTRAIT_SIZE / 2 + 20, useWindowDimensions().height / 5)
  // Measured on the view around the chips, whose height comes from its parent. Hiding the chips
  // therefore doesn't change the measure and can't set off a loop.
  const [isRoomy, setIsRoomy] = useState(true)
  const { conversation, welcome, messages, isThinking, source, sendMessage } = useElderChat()
  const { elder, language } = conversation
  const color = KESRO_COLORS.elders[elder.region].primary
  // Undefined before the first message. That alone chooses between the opening and the
  // conversation.
  const last = messages.at(-1)
  // Conversation is memoized, so it needs the same array as long as neither part has changed.
  const spoken = useMemo(() => [welcome, ...messages], [welcome, messages])

  // stopReading is returned, not called: it runs as the cleanup when the screen loses focus.
  // Without the stable callback it would run after each render.
  useFocusEffect(useCallback(() => stopReading, []))
  // The same cleanup when another conversation takes this one's place while the screen stays open.
  useEffect(() => stopReading, [conversation])

  return (
    <View style={styles.screen}>
      <AIBackground
        isThinking={isThinking}
        isVeiled={Boolean(last)}
        sunAt={last ? '55%' : top + faceAt}
      />
      <KeyboardRoom>
        <View
          onLayout={({ nativeEvent }) => setIsRoomy(nativeEvent.layout.height > LEAST_ROOM)}
          style={[styles.fill, { paddingTop: top }]}
        >
          {last ? (
            <>
              <ElderBar elder={elder} source={source} />
              <Edge side="top" />
              <Conversation
                elder={elder}
                language={language}
                messages={spoken}
                isThinking={isThinking}
              />
            </>
          ) : (
            <Opening elder={elder} welcome={welcome} language={language.code} faceAt={faceAt} />
          )}
          <Edge side="bottom" />
          <View style={styles.controls}>
            {isRoomy && <PromptChips region={elder.region} onAsk={sendMessage} />}
            <Composer color={color} isThinking={isThinking} onSend={sendMessage} />
          </View>
        </View>
      </KeyboardRoom>
      <Announcement message={last?.role === 'elder' ? last : undefined} />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  fill: { flex: 1 },
  controls: { backgroundColor: GROUND },
})
