import type { ViewStyle } from 'react-native'

/** A gradient as CSS writes it, for the shapes that the gradient component can't draw. */
export function backgroundImage(gradient: string): ViewStyle {
  // The phone still calls the property an experiment; the browser knows it by its own name.
  return { experimental_backgroundImage: gradient, ...{ backgroundImage: gradient } }
}
