// A new recovery phrase on its way to the screen that shows it. In memory only: a route or its
// parameters would end up in the browser's history and in crash reports.
let phrase: string | null = null

export function handOverPhrase(text: string): void {
  phrase = text
}

/** Empties nothing yet: React may throw a first drawing away, and the words would be gone with it. */
export function readHandedPhrase(): string | null {
  return phrase
}

export function forgetHandedPhrase(): void {
  phrase = null
}
