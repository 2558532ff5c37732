export { PlainStack as default } from '@/lib/core/shell/stackScreens'
