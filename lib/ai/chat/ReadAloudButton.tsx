/*
 * A button that starts and stops the reading of one text. Whether it shows the speaker or the stop
 * square comes from the shared reading state, so starting another text turns this one back by
 * itself.
 */
import { Pressable, StyleSheet, View } from 'react-native'

import { toggleSpeak, useIsBeingRead } from '@/lib/ai/chat/readAloud'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT } from '@/lib/ui/tokens'

interface Props {
  id: string
  text: string
  language: string
  accent: string
}

/**
 * `id` has to be unique among the texts on screen: two buttons with the same one would both show
 * the stop square.
 */
export function ReadAloudButton({ id, text, language, accent }: Props) {
  const isReading = useIsBeingRead(id)
  return (
    <Pressable
      role="button"
      aria-label={isReading ? 'Stop reading aloud' : 'Read aloud'}
      onPress={() => toggleSpeak(id, text, language)}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      {isReading ? (
        <View style={[styles.stop, { backgroundColor: accent }]} />
      ) : (
        <Icon name="speaker" size={20} color={KESRO_COLORS.textSecondary} />
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: { width: HIT.min, height: HIT.min, alignItems: 'center', justifyContent: 'center' },
  stop: { width: 13, height: 13, borderRadius: 3 },
  pressed: { opacity: 0.6 },
})
