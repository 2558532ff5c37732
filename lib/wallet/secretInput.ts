import type { TextInputProps } from 'react-native'

/** For words and keys that no keyboard, form filler or spell checker may learn. */
export const SECRET_INPUT: TextInputProps = {
  autoCapitalize: 'none',
  autoComplete: 'off',
  autoCorrect: false,
  importantForAutofill: 'noExcludeDescendants',
  // Keyboards take it for a password in plain sight: they suggest nothing and remember nothing.
  keyboardType: 'visible-password',
  spellCheck: false,
}

export const MASKED: TextInputProps = { secureTextEntry: true, keyboardType: 'default' }
