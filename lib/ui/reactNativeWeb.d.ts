// The browser's own part of React Native, as far as the `.web` twins use it. It ships no types.
declare module 'react-native-web' {
  export function useLocaleContext(): { direction: 'ltr' | 'rtl'; locale: string | null }
}
