import type { Ref } from 'react'
import { TextInput, type TextInputProps, type TextStyle } from 'react-native'

interface Props extends TextInputProps {
  onSubmit: () => void
  ref?: Ref<TextInput>
}

const ONE_LINE = { rows: 1 } as TextInputProps
const GROWING = { fieldSizing: 'content' } as TextStyle

/** Grows with its lines. Enter submits them; with Shift it begins a new one. */
export function GrowingInput({ onSubmit, style, ...input }: Props) {
  return (
    <TextInput
      {...input}
      {...ONE_LINE}
      multiline
      style={[GROWING, style]}
      onKeyPress={(event) => {
        const key = event.nativeEvent as unknown as KeyboardEvent
        // While a word is being composed, Enter only takes it over.
        if (key.key !== 'Enter' || key.shiftKey || key.isComposing || key.keyCode === 229) return
        event.preventDefault()
        onSubmit()
      }}
    />
  )
}
