// A phone plays whenever the app asks, and a browser from the person's first touch of the page on:
// nothing needs unlocking until something plays without a touch.
export function installAudioUnlock(): void {}
