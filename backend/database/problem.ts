/** A refusal in the shape that the client library hands on to the app. */
export class Problem extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly details: string | null = null,
    readonly hint: string | null = null,
  ) {
    super(message)
  }

  toResponse(): Response {
    const { code, message, details, hint } = this
    return Response.json({ code, message, details, hint }, { status: this.status })
  }
}

/** Errors of the database itself keep their code; what isn't one is a fault of ours. */
export function toProblem(error: unknown): Problem {
  if (error instanceof Problem) return error
  const { code, message, detail, hint } = error as Record<string, string | undefined>
  if (typeof code !== 'string' || !/^[0-9A-Z]{5}$/.test(code)) throw error
  return new Problem(statusOf(code), code, message ?? '', detail ?? null, hint ?? null)
}

const statuses: [RegExp, number][] = [
  [/^(23503|23505)$/, 409],
  [/^25006$/, 405],
  [/^(42883|42P01)$/, 404],
  [/^42501$/, 401],
  [/^42P17$/, 500],
  [/^P0001$/, 400],
  [/^(08|53)/, 503],
  [/^(0L|0P|28)/, 403],
  [/^(09|25|2D|38|39|3B|40|54|55|57|58|F0|HV|P0|XX)/, 500],
]

function statusOf(code: string): number {
  // A procedure picks its own status by raising PT and the number.
  if (/^PT[2-5]\d\d$/.test(code)) return Number(code.slice(2))
  return statuses.find(([pattern]) => pattern.test(code))?.[1] ?? 400
}
