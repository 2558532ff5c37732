/*
 * Answers JSON requests that either search a table of texts or add to it. A search loads the
 * reviewed rows, turns question and text into sets of stems and ranks the rows by how much the
 * sets overlap. An insert leaves `is_reviewed` unset, so what is sent in doesn't show up in
 * searches straight away.
 */
import { answerJson, type Body, readText, Refusal } from '../api/ai/requestBody'
import type { World } from '../world'

const MAX_SNIPPETS = 10

interface Snippet {
  content: string
  region: string
  similarity: number
}

/** What the community knows about a question, and where people add to it. */
export function elderRag(request: Request, world: World): Promise<Response> {
  return answerJson(request, async (body) => {
    if (body.action === 'retrieve') return Response.json({ snippets: await retrieve(body, world) })
    if (body.action === 'contribute') return contribute(body, world)
    throw new Refusal(400, '"action" is neither "retrieve" nor "contribute"')
  })
}

async function retrieve(body: Body, { database }: World): Promise<Snippet[]> {
  const { q, region = null, count } = body
  // A missing question becomes an empty set, which scores 0 against each row and so finds nothing.
  const asked = stems(typeof q === 'string' ? q : '')
  const { rows } = await database.query<Omit<Snippet, 'similarity'>>(
    'select content, region from elder_wisdom where is_reviewed and region = coalesce($1, region)',
    [region],
  )
  return rows
    .map((row) => ({ ...row, similarity: compare(asked, stems(row.content)) }))
    .filter(({ similarity }) => similarity > 0)
    .sort((a, b) => b.similarity - a.similarity)
    .slice(0, Math.min(Number(count) || 4, MAX_SNIPPETS))
}

async function contribute(body: Body, { database }: World): Promise<Response> {
  // The order of the names has to match the columns of the insert below.
  const row = ['content', 'region', 'wallet'].map((name) => readText(body, name, 500).trim())
  try {
    await database.query(
      'insert into elder_wisdom (content, region, wallet) values ($1, $2, $3)',
      row,
    )
    return Response.json({ ok: true })
  } catch (error) {
    // PostgreSQL reports a violated check constraint as 23514; other errors go on to the caller.
    const isRefused = (error as { code?: string }).code === '23514'
    if (isRefused)
      return Response.json({ ok: false, error: 'This cannot be taken' }, { status: 400 })
    throw error
  }
}

/** Longer words, without their endings. */
function stems(text: string): Set<string> {
  // Without a word of four letters `match` gives null, and the set is simply empty.
  return new Set(
    text
      .toLowerCase()
      .match(/\p{L}{4,}/gu)
      ?.map((word) => word.slice(0, 5)),
  )
}

/** 1 for the same words, 0 for none in common. */
function compare(a: Set<string>, b: Set<string>): number {
  const shared = [...a].filter((word) => b.has(word)).length
  // When nothing is shared, the 0 is returned before the division, which would be 0 / 0 for two
  // empty sets.
  return shared && shared / Math.sqrt(a.size * b.size)
}
