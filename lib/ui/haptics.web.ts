const IMPACT_MS = { light: 8, medium: 14, heavy: 24 }
const OUTCOME_MS = { success: [10, 60, 10], error: [20, 60, 20, 60, 20], warning: [16, 80, 16] }

function vibrate(pattern: number | number[]) {
  // Before the first touch a browser refuses, and complains in the console.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(pattern)
}

export function hapticImpact(strength: keyof typeof IMPACT_MS): void {
  vibrate(IMPACT_MS[strength])
}

export function hapticOutcome(outcome: keyof typeof OUTCOME_MS): void {
  vibrate(OUTCOME_MS[outcome])
}
