/*
 * Hands the state of the update check to a banner whose code comes through an import of its own.
 */
import { useAppUpdate } from '@/lib/core/shell/appUpdate'
import { lazyOverlay } from '@/lib/ui/lazyScreen'

const UpdateOffer = lazyOverlay(() => import('@/lib/core/shell/UpdateOffer'))

export function UpdateBanner() {
  const { available, downloading, apply } = useAppUpdate()
  return <UpdateOffer visible={available} isBusy={downloading} onRestart={apply} />
}
