import type { ImpactFeedbackStyle, NotificationFeedbackType } from 'expo-haptics'

// A phone that can't vibrate is no reason to stop what the person is doing.
function ignore() {}

export function hapticImpact(strength: `${ImpactFeedbackStyle}`): void {
  import('expo-haptics')
    .then((haptics) => haptics.impactAsync(strength as ImpactFeedbackStyle))
    .catch(ignore)
}

export function hapticOutcome(outcome: `${NotificationFeedbackType}`): void {
  import('expo-haptics')
    .then((haptics) => haptics.notificationAsync(outcome as NotificationFeedbackType))
    .catch(ignore)
}
