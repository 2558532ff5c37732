/** For a stored thing that is read, changed and written back: each change waits for the one before. */
export function makeQueue() {
  let lastTurn: Promise<unknown> = Promise.resolve()
  return function inTurn<T>(work: () => Promise<T>): Promise<T> {
    const turn = lastTurn.then(work)
    lastTurn = turn.catch(() => {})
    return turn
  }
}
