import { type ComponentType, useEffect, useState } from 'react'

import { ErrorBoundary } from '@/lib/ui/ErrorBoundary'
import { Loading } from '@/lib/ui/Loading'
import { Problem } from '@/lib/ui/Problem'

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>

/**
 * A route's screen, loaded when the route is first opened. The component is kept in state: behind a
 * Suspense fallback React would hold a screen back for 300 ms that is long there. A screen that
 * fails to draw leaves the rest of the app standing.
 */
export function lazyScreen(load: Load<object>) {
  let Loaded: ComponentType | null = null

  return function LazyScreen() {
    const [Screen, setScreen] = useState(() => Loaded)
    const [hasFailed, setHasFailed] = useState(false)

    useEffect(() => {
      if (Screen || hasFailed) return
      let isShown = true
      load().then(
        (module) => {
          Loaded = module.default
          if (isShown) setScreen(() => Loaded)
        },
        (error) => {
          console.warn('A screen could not be loaded:', error)
          if (isShown) setHasFailed(true)
        },
      )
      return () => {
        isShown = false
      }
    }, [Screen, hasFailed])

    if (Screen) {
      return (
        <ErrorBoundary label="This screen">
          <Screen />
        </ErrorBoundary>
      )
    }
    if (hasFailed) {
      return (
        <Problem
          text="This screen could not be loaded. Check your connection and try again."
          onRetry={() => setHasFailed(false)}
        />
      )
    }
    return <Loading />
  }
}

/**
 * What lies over the screens, loaded when it is first to be seen. If it can't be had, the screens
 * under it go on without it.
 */
export function lazyOverlay<Props extends { visible: boolean }>(load: Load<Props>) {
  return function LazyOverlay(props: Props) {
    const [Overlay, setOverlay] = useState<ComponentType<Props> | null>(null)
    const { visible } = props

    useEffect(() => {
      if (!visible || Overlay) return
      load().then(
        (module) => setOverlay(() => module.default),
        (error) => console.warn('An overlay could not be loaded:', error),
      )
    }, [visible, Overlay])

    return Overlay && <Overlay {...props} />
  }
}
