/*
 * Hands the tab layout to lazyScreen behind a dynamic import, not a static one.
 */
import { lazyScreen } from '@/lib/ui/lazyScreen'

export default lazyScreen(() => import('@/lib/core/shell/TabLayout'))
