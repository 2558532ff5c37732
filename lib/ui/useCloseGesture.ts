/** On the phone the back gesture reaches a `Modal` as `onRequestClose`. */
export function useCloseGesture(_isOpen: boolean, _close: () => void): void {}
