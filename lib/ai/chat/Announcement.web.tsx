import { useEffect, useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import type { ElderChatMessage } from '@/lib/ai/chat/useElderChat'

// Long enough to be picked up. Then it goes, or people would come upon the same words twice.
const STAYS_MS = 1000

interface Props {
  /** The latest one. */
  message?: ElderChatMessage
}

/** Has the screen reader say a new text once, wherever it is reading. */
export function Announcement({ message }: Props) {
  const [said, setSaid] = useState<ElderChatMessage>()

  useEffect(() => {
    const timer = setTimeout(() => setSaid(message), STAYS_MS)
    return () => clearTimeout(timer)
  }, [message])

  return (
    <Text aria-live="polite" style={styles.unseen}>
      {message === said ? '' : message?.text}
    </Text>
  )
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
})
