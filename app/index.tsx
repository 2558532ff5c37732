export { EntryGate as default } from '@/lib/core/EntryGate'
