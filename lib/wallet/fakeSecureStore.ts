// The phone's secure store for tests, in memory, with its ways to let the app down.
export const items = new Map<string, string>()

/**
 * What becomes of one write. `refuses`: it fails. `loses`: it is accepted and not kept. `cuts`: it is
 * kept, and fails all the same. `hangs`: it never ends. `dies`: the app ends with it.
 */
export type Fault = 'refuses' | 'loses' | 'cuts' | 'hangs' | 'dies'

let fault: Fault | null = null
let writesLeft = 0
let isDead = false

/** The fault strikes once, at the write with this number, counted from 1. */
export function failAtWrite(number: number, kind: Fault) {
  fault = kind
  writesLeft = number
}

/** Starts the app again. Answers whether the fault struck. */
export function restart(): boolean {
  const hasStruck = fault !== null && writesLeft <= 0
  fault = null
  isDead = false
  return hasStruck
}

async function write(change: () => void) {
  if (isDead) throw new Error('The app has ended')
  if (fault && --writesLeft === 0) {
    if (fault === 'loses') return
    if (fault === 'hangs') return new Promise<void>(() => {})
    if (fault === 'cuts') change()
    isDead = fault === 'dies'
    throw new Error('The store refuses')
  }
  change()
}

export async function getItemAsync(key: string): Promise<string | null> {
  if (isDead) throw new Error('The app has ended')
  return items.get(key) ?? null
}

export function setItemAsync(key: string, value: string): Promise<void> {
  return write(() => items.set(key, value))
}

export function deleteItemAsync(key: string): Promise<void> {
  return write(() => items.delete(key))
}

export const WHEN_UNLOCKED = 5
