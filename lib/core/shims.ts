// What the chain and crypto libraries take for granted in a runtime. Nothing here replaces a global
// that already exists, and no type test is patched: the libraries in use agree on `Uint8Array`.
import 'react-native-get-random-values'
import { Buffer } from 'buffer'

// A part of a Buffer must be a Buffer again: the engine's own `subarray` gives a plain array.
const plainSubarray = Uint8Array.prototype.subarray
Buffer.prototype.subarray = function subarray(this: Buffer, start?: number, end?: number) {
  return Object.setPrototypeOf(plainSubarray.call(this, start, end), Buffer.prototype)
} as typeof Buffer.prototype.subarray

globalThis.Buffer ??= Buffer
