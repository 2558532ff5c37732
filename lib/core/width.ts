/** The widest content column of the app's sheets and frames, in points. */
export const PWA_MAX_WIDTH = 480

// The page's own style sheet holds the column in the browser, so nothing is left to do at run time.
export function installViewportClamp(): void {}

installViewportClamp()
