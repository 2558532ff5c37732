/** A paragraph that the source wraps, as it reads. */
export function oneLine(text: string): string {
  return text.trim().replace(/\s+/g, ' ')
}
