/*
 * Lists the messages, with a row for the Elder's thinking at the end, and decides when to scroll.
 * Messages become rows that keep their identity, so the list redraws only what is new. Scroll
 * events note in a ref whether the end is in view; the effect for new messages and the handler for
 * layout changes both read it before they move anything, except that one's own message always
 * scrolls.
 */
import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list'
import { memo, useCallback, useEffect, useMemo, useRef } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native'

import { EDGE_HEIGHT } from '@/lib/ai/chat/Edge'
import { ElderReply, OwnMessage, Thinking } from '@/lib/ai/chat/Messages'
import type { ElderChatMessage } from '@/lib/ai/chat/useElderChat'
import type { Elder } from '@/lib/core/region/elders'
import type { Language } from '@/lib/core/region/languages'
import { accentOnBlack } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

/**
 * The kind selects the component and also tells the list which rows can be recycled for one
 * another.
 */
type Row =
  | { kind: 'own' | 'reply'; id: string; message: ElderChatMessage }
  | { kind: 'thinking'; id: string }

interface Props {
  elder: Elder
  language: Language
  /** Oldest first. */
  messages: readonly ElderChatMessage[]
  isThinking: boolean
}

// Rounding and half a line of text.
const NEAR_END = 24

/**
 * Keyed by the message object itself, so a changed copy gets a new row. Weak, so rows go when
 * their messages do.
 */
const rowOfMessage = new WeakMap<ElderChatMessage, Row>()

/** The same row for the same message, or the list would draw all of them again. */
function toRow(message: ElderChatMessage): Row {
  const kind = message.role === 'user' ? 'own' : 'reply'
  const row = rowOfMessage.get(message) ?? { kind, id: message.id, message }
  rowOfMessage.set(message, row)
  return row
}

export const Conversation = memo(function Conversation(props: Props) {
  const { elder, language, messages, isThinking } = props
  const list = useRef<FlashListRef<Row>>(null)
  // A ref, because scrolling must not render the list again. True at first, before any scroll
  // event has come.
  const isAtEnd = useRef(true)
  const animated = !useReducedMotion()

  const rows = useMemo(
    () => [...messages.map(toRow), ...(isThinking ? [THINKING] : [])],
    [messages, isThinking],
  )

  const last = messages.at(-1)
  const count = messages.length
  useEffect(() => {
    // Nothing to scroll to in an empty conversation.
    if (!last) return
    const isOwn = last.role === 'user'
    // Who has scrolled back is reading there.
    if (!isOwn && !isAtEnd.current) return
    // Waits a frame, so that the list can take in the new row before it is asked to move.
    const frame = requestAnimationFrame(() => {
      if (isOwn) {
        list.current?.scrollToEnd({ animated })
        return
      }
      // A long answer is read from its beginning, under the question.
      const question = list.current?.getLayout(count - 2)
      // With welcome, question and answer the count is 3, and index 1 is the question. Without a
      // layout for that row the list stays where it is.
      if (question) list.current?.scrollToOffset({ offset: question.y, animated })
    })
    // If another message comes within that frame, only the later scroll takes place.
    return () => cancelAnimationFrame(frame)
  }, [last, count, animated])

  const follow = useCallback(({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
    // What lies below the visible part: content of 1000 in a window of 600, scrolled by 380,
    // leaves 20. That is under NEAR_END and counts as the end.
    const rest = contentSize.height - layoutMeasurement.height - contentOffset.y
    isAtEnd.current = rest < NEAR_END
  }, [])

  /** The keyboard takes room from below: what stood above it goes on standing there. */
  function keepEnd() {
    if (isAtEnd.current && last) list.current?.scrollToEnd({ animated: false })
  }

  const accent = accentOnBlack(KESRO_COLORS.elders[elder.region].primary)
  // Kept between renders, since a new function would make the list draw its rows again.
  const renderRow = useCallback(
    ({ item }: ListRenderItemInfo<Row>) => {
      switch (item.kind) {
        case 'own':
          return <OwnMessage message={item.message} />
        case 'reply':
          return (
            <ElderReply
              elder={elder}
              accent={accent}
              message={item.message}
              language={language.code}
            />
          )
        case 'thinking':
          return <Thinking elder={elder} accent={accent} />
      }
    },
    [elder, accent, language],
  )

  return (
    <View style={styles.place} onLayout={keepEnd}>
      <FlashList
        ref={list}
        data={rows}
        renderItem={renderRow}
        keyExtractor={idOf}
        getItemType={kindOf}
        onScroll={follow}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      />
    </View>
  )
})

/**
 * One object for all renders, for the same reason as in toRow. The component uses it only when it
 * runs, after the module has loaded.
 */
const THINKING: Row = { kind: 'thinking', id: 'thinking' }
const idOf = (row: Row) => row.id
const kindOf = (row: Row) => row.kind

/**
 * The Edge above overlaps the list by EDGE_HEIGHT, so the first row starts below its fade. The 20
 * at the bottom clear the other one, which is 16 high.
 */
const styles = StyleSheet.create({
  place: { flex: 1 },
  content: { paddingTop: EDGE_HEIGHT, paddingBottom: 20 },
})
