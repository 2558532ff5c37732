/** The over-the-air updates of this build, or null where there are none. */
export async function loadUpdates() {
  if (__DEV__) return null
  const updates = await import('expo-updates')
  return updates.isEnabled ? updates : null
}
