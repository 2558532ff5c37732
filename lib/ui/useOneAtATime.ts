import { useAction } from '@/lib/ui/useAction'

function nextPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, 0)))
}

/**
 * Runs one action at a time, whichever button starts it. The action begins when the screen shows
 * that it is busy: deriving a key can hold a slow phone up.
 */
export function useOneAtATime(): [isBusy: boolean, run: (action: () => Promise<void>) => void] {
  const { run, isRunning } = useAction()
  return [
    isRunning,
    (action) =>
      run(async () => {
        await nextPaint()
        await action()
      }),
  ]
}
