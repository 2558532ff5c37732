// The browser decides how its pages share the loudspeaker.
export async function setSharedAudioMode(): Promise<void> {}
