// Until a face has arrived, and for scripts that it lacks, the browser's own stands in.
const withFallback = (face: string) => `${face}, system-ui, sans-serif`

export const FONT = {
  regular: withFallback('Geist-Regular'),
  medium: withFallback('Geist-Medium'),
  semiBold: withFallback('Geist-SemiBold'),
  bold: withFallback('Geist-Bold'),
} as const
