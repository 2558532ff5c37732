const COMMAS = ',٫،'

// Where each script's own digits begin, from Arabic to Khmer.
const ZEROS = Array.from('٠۰०০੦૦୦௦౦೦൦๐໐၀០', (zero) => zero.charCodeAt(0))

/** What was typed, with a point for a decimal comma and Latin digits for those of other scripts. */
export function toPlainDecimal(typed: string): string {
  return Array.from(typed, (sign) => {
    if (COMMAS.includes(sign)) return '.'
    const code = sign.charCodeAt(0)
    const zero = ZEROS.find((first) => code >= first && code < first + 10)
    return zero === undefined ? sign : String(code - zero)
  }).join('')
}

/**
 * The number that was typed, or null. "1,234.56" is none: which sign is the decimal one differs by
 * country, and an amount of money must not be guessed.
 */
export function parseDecimal(typed: string): number | null {
  const plain = toPlainDecimal(typed).trim()
  return /^(\d+\.?\d*|\.\d+)$/.test(plain) ? Number(plain) : null
}
