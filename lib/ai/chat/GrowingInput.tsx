import type { Ref } from 'react'
import { TextInput, type TextInputProps } from 'react-native'

interface Props extends TextInputProps {
  onSubmit: () => void
  ref?: Ref<TextInput>
}

/** Grows with its lines. The keyboard's return key submits them, and the keyboard stays. */
export function GrowingInput({ onSubmit, ...input }: Props) {
  return <TextInput {...input} multiline submitBehavior="submit" onSubmitEditing={onSubmit} />
}
