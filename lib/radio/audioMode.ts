/** Sound goes on in the background and in silent mode, and no other app plays over it. */
export async function setSharedAudioMode(): Promise<void> {
  const { setAudioModeAsync } = await import('expo-audio')
  await setAudioModeAsync({
    shouldPlayInBackground: true,
    playsInSilentMode: true,
    interruptionMode: 'doNotMix',
    allowsRecording: false,
    shouldRouteThroughEarpiece: false,
  })
}
