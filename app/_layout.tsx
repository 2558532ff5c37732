export { RootLayout as default } from '@/lib/core/shell/RootLayout'
