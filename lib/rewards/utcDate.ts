/** Today everywhere: `2026-08-31`. */
export function utcDate(): string {
  // toISOString writes UTC whatever the device's zone; ten characters hold the date.
  return new Date().toISOString().slice(0, 10)
}
