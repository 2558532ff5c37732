/*
 * Announces the owner's list of early members through comingSoon, without any list.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Zararer 100 list',
  does: 'Choose who may claim a place among the Zararer 100.',
})
