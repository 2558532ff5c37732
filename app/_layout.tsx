export { RootLayout as default } from '@/lib/core/RootLayout'
