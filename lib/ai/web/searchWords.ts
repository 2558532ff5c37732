// What to look up for a question. Each gives '' when there is nothing to look for.

const MAX_SUBJECT_WORDS = 8

// Phrases first, so that none of their words goes alone.
const QUESTION_WORDS = new RegExp(
  '(?<=^|\\s)(tell me|history of|give me|show me|i want to know|' +
    'will|would|could|should|can|what|is|are|does|do|did|how|why|when|who|where|' +
    'explain|about|the|a|an|please)(?=\\s|$)',
  'gi',
)

const NOT_NEWS = new Set(
  (
    'what when where which that this with from about tell explain latest news today trending ' +
    'topics topic happening going know your their there please give some current recent update ' +
    'updates people saying'
  ).split(' '),
)

const toWords = (text: string) => text.split(/\s+/).filter(Boolean)

export function extractWikiSubject(message: string): string {
  const words = toWords(message.replace(/[?!.,;]/g, '').replace(QUESTION_WORDS, ''))
  return words.length > MAX_SUBJECT_WORDS ? '' : words.slice(0, 5).join(' ')
}

export function extractDDGQuery(message: string): string {
  const query = message.replace(/[?!]/g, '').trim()
  return query.length >= 3 && query.length <= 200 ? query : ''
}

export function extractNewsWords(message: string): string {
  const words = toWords(message.toLowerCase().replace(/[^a-z0-9\s]/g, ' '))
  return words
    .filter((word) => word.length > 3 && !NOT_NEWS.has(word))
    .slice(0, 4)
    .join(' ')
}
