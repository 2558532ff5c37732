import type { TextInputProps, TextStyle } from 'react-native'

export const SECRET_INPUT: TextInputProps = {
  autoCapitalize: 'none',
  autoComplete: 'off',
  autoCorrect: false,
  spellCheck: false,
}

// Masked by its style: for a password field the browser offers to keep the key in the person's
// account, whatever the page says.
export const MASKED: TextInputProps = { style: { WebkitTextSecurity: 'disc' } as TextStyle }
