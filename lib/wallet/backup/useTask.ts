import { useState } from 'react'

import { useOneAtATime } from '@/lib/ui/useOneAtATime'

type Task = 'reveal' | 'seal' | 'open'

export interface Tasks {
  /** Does nothing while another one runs. */
  start: (task: Task, action: () => Promise<void>) => void
  /** How its button looks: one shows progress, the others wait. */
  stateOf: (task: Task) => { busy: boolean; disabled: boolean }
}

/** What this screen does with a key, one thing at a time. */
export function useTask(): Tasks {
  const [isBusy, run] = useOneAtATime()
  const [running, setRunning] = useState<Task | null>(null)
  return {
    start(task, action) {
      if (!isBusy) setRunning(task)
      run(action)
    },
    stateOf: (task) => ({
      busy: isBusy && task === running,
      disabled: isBusy && task !== running,
    }),
  }
}
