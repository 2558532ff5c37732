import { useEffect } from 'react'
import { AccessibilityInfo } from 'react-native'

import type { ElderChatMessage } from '@/lib/ai/chat/useElderChat'

interface Props {
  /** The latest one. */
  message?: ElderChatMessage
}

/** Has the screen reader say a new text once, wherever it is reading. */
export function Announcement({ message }: Props) {
  useEffect(() => {
    if (message) AccessibilityInfo.announceForAccessibility(message.text)
  }, [message])
  return null
}
