export { PlainStack as default } from '@/lib/core/stackScreens'
