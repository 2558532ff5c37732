import { useLocaleContext } from 'react-native-web'

/** Follows the `dir` of the nearest view that sets one. */
export function useIsRightToLeft(): boolean {
  return useLocaleContext().direction === 'rtl'
}
