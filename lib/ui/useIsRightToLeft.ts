/*
 * Reads the direction from the RightToLeft context, so callers render again when it changes.
 */
import { useContext } from 'react'

import { RightToLeft } from '@/lib/ui/RightToLeft'

export function useIsRightToLeft(): boolean {
  return useContext(RightToLeft)
}
