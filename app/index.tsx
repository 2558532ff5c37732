export { EntryGate as default } from '@/lib/core/gate/EntryGate'
