// What people of the regions have taught the Elders.
import { postJson } from '@/lib/ai/cloud/cloudRequests'
import type { WisdomSnippet } from '@/lib/ai/cloud/elderPreamble'
import { settings } from '@/lib/core/settings'
import { withPatience } from '@/lib/core/withPatience'

const SNIPPETS_ASKED = 4
// It only adds to an answer, and must not hold one up for longer than the public sources may.
const PATIENCE_MS = 4_000

async function ask(body: object) {
  try {
    return await withPatience(PATIENCE_MS, async (signal) => {
      const address = `${settings.databaseUrl}/functions/v1/elder-rag`
      const answer = await postJson(address, body, { signal })
      return answer.ok ? await answer.json() : null
    })
  } catch {
    return null
  }
}

export async function retrieveElderWisdom(q: string, region?: string): Promise<WisdomSnippet[]> {
  const answer = await ask({ action: 'retrieve', q, region, count: SNIPPETS_ASKED })
  if (!Array.isArray(answer?.snippets)) return []
  return answer.snippets.filter((snippet: unknown) => {
    return typeof (snippet as WisdomSnippet | null)?.content === 'string'
  })
}

export async function contributeElderWisdom(
  content: string,
  region: string,
  wallet: string,
): Promise<boolean> {
  const answer = await ask({ action: 'contribute', content, region, wallet })
  return answer?.ok === true
}
