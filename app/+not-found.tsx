import { Redirect } from 'expo-router'

/** An old or mistyped link opens the app, where the toolkit would show its own page to developers. */
export default function NotFound() {
  return <Redirect href="/" />
}
