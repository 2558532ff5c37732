// On the phone the first screen's picture is at hand.
export {}
