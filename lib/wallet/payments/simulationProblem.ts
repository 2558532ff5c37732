// What a failed simulation means for the person who was about to pay.

interface Simulation {
  err: unknown
  logs?: string[] | null
}

/**
 * The first match wins, so the order counts. The error is tested as JSON:
 * {"InstructionError":[0,{"Custom":0}]} contains "Custom":0, while a code such as 6000 does not
 * match it.
 */
const PROBLEMS: readonly [(logs: string, error: string) => boolean, string][] = [
  [
    (logs) => /memory allocation failed|out of memory/.test(logs),
    'Transaction too complex, please try a simpler operation or reduce question length.',
  ],
  [
    (logs, error) => error.includes('"Custom":0') || logs.includes('already in use'),
    'Account already exists, you may have already placed a bet on this market. Try again (the app now supports adding to existing bets).',
  ],
  [
    (logs) => /insufficient (funds|lamports)/.test(logs),
    'Insufficient SOL balance for this transaction. Please fund your wallet first.',
  ],
  [(logs) => /MarketNotActive|Market is not active/.test(logs), 'This market is no longer active.'],
  [(logs) => logs.includes('MarketExpired'), 'This market has expired.'],
  [
    (logs) => /AccountDiscriminatorMismatch|discriminator did not match/.test(logs),
    'This market was created on an older program version and is no longer compatible. Please use a newer market.',
  ],
]

export function simulationProblem({ err, logs }: Simulation): string | null {
  if (!err) return null
  const lines = logs ?? []
  const error = JSON.stringify(err)
  // The logs are joined into one string, so a test may match in any line.
  const known = PROBLEMS.find(([isIt]) => isIt(lines.join(' '), error))
  if (known) return known[1]
  // Shows the first log line that speaks of an error or a failure. Without one, or without logs,
  // the raw error stands in as JSON.
  return `Transaction simulation failed: ${lines.find((line) => /Error|failed/.test(line)) ?? error}`
}
