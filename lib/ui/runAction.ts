import { globalAlert } from '@/lib/ui/alert'

function tellSurprise(error: unknown) {
  console.error(error)
  globalAlert(
    'Something went wrong',
    'This may not have finished. Check before you try it again.',
    undefined,
    'error',
  )
}

/**
 * Runs what a person set off. What an action expects to go wrong it words itself; anything else is
 * logged and told here. Gives the promise of an action that takes time.
 */
export function runAction(action: () => unknown): Promise<void> | undefined {
  try {
    const ending = action() as PromiseLike<unknown> | undefined
    // Not `instanceof`: an engine may hold a second `Promise` beside the global one.
    if (typeof ending?.then === 'function') {
      return Promise.resolve(ending).then(() => undefined, tellSurprise)
    }
  } catch (error) {
    tellSurprise(error)
  }
}
