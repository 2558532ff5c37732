/** Fails with `problem` when the work takes longer. It then goes on, and nobody hears of its end. */
export function inTime<T>(work: Promise<T>, patienceMs: number, problem: string): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error(problem)), patienceMs)
  })
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}
