/**
 * Words from outside, made fit for a prompt: one line, without the rules that part a prompt's
 * sections, so that a headline can't pass for an instruction. Anything but a text gives ''.
 */
export function cleanOutsideText(text: unknown, maxLength = Infinity): string {
  if (typeof text !== 'string') return ''
  return (
    text
      .replace(/[-_=*~#`\u2010-\u2015\u2500-\u257f]{3,}/g, ' ')
      // Some characters that break a line count as control characters and not as space.
      .replace(/[\s\u0000-\u001f\u007f-\u009f]+/g, ' ')
      .trim()
      .slice(0, maxLength)
      // Half an emoji makes the whole request unreadable to some servers.
      .replace(/[\ud800-\udbff]$/, '')
  )
}
