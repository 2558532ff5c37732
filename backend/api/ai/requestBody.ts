const MAX_BODY_CHARS = 200_000

/** Ends a request with words for whoever sent it. It never carries their own text. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}

export type Body = Record<string, unknown>

/** Answers a JSON request; one that breaks the rules is refused instead. */
export async function answerJson(
  request: Request,
  act: (body: Body) => Response | Promise<Response>,
): Promise<Response> {
  try {
    return await act(await readBody(request))
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    return Response.json({ message: error.message }, { status: error.status })
  }
}

async function readBody(request: Request): Promise<Body> {
  const text = await request.text()
  if (text.length > MAX_BODY_CHARS) throw new Refusal(413, 'The request is too large')
  // The parser's own message would quote what people wrote.
  const body = parse(text)
  if (typeof body !== 'object' || !body || Array.isArray(body)) {
    throw new Refusal(400, 'The request is no JSON object')
  }
  return body as Body
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** A text of the body, at most `maxChars` long. */
export function readText(body: Body, name: string, maxChars: number): string {
  const value = body[name]
  if (typeof value !== 'string' || !value.trim()) throw new Refusal(400, `"${name}" is missing`)
  if (value.length > maxChars) throw new Refusal(400, `"${name}" is too long`)
  return value
}
