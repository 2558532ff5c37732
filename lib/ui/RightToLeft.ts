import { createContext } from 'react'
import { I18nManager } from 'react-native'

/** Set where the direction is: the phone itself takes a new one up at its next start only. */
export const RightToLeft = createContext(I18nManager.isRTL)
