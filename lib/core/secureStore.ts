// Small secrets and settings, encrypted at rest by the phone. Every module goes through here: the
// platform's store has no side for the browser, where secureStore.web.ts seals the values itself.
export { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED } from 'expo-secure-store'
export type { SecureStoreOptions } from 'expo-secure-store'
