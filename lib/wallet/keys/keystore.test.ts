/*
 * Holds the export and import of keystores against Node's own scrypt, so that a mistake shared by
 * both directions cannot hide. Exported text is opened by hand, and keystores built by hand are
 * imported. The refusals then go through the checks of the import, from broken JSON to a
 * passphrase that does not fit.
 */
import { scryptSync } from 'node:crypto'

import { exportEncryptedKeystore, importEncryptedKeystore } from '@/lib/wallet/keys/keystore'
import { nacl } from '@/lib/wallet/keys/nacl'

const PASSPHRASE = 'caf\u00e9 au lait'
/**
 * The bytes 0 to 63, all different, so a shifted or shortened key shows up.
 */
const secretKey = Uint8Array.from({ length: 64 }, (_, index) => index)

/** A keystore as other programs make it, with Node's own scrypt. */
function aKeystore(changes: object = {}, { N, r, p } = { N: 1024, r: 4, p: 2 }) {
  // Fixed salt and nonce give the same text on every call, so the `ct` of one keystore can be
  // altered and put into another.
  const salt = Buffer.alloc(16, 7)
  const nonce = Buffer.alloc(24, 9)
  // At the usual cost scrypt needs 128 * 32768 * 8 bytes, which is 32 MiB and already Node's
  // default limit, hence the higher `maxmem`.
  const key = scryptSync(Buffer.from(PASSPHRASE), salt, 32, { N, r, p, maxmem: 2 ** 28 })
  const box = nacl.secretbox(secretKey, Uint8Array.from(nonce), Uint8Array.from(key))
  const texts = [salt, nonce, Buffer.from(box)].map((bytes) => bytes.toString('base64'))
  const [saltText, nonceText, ct] = texts
  // There is no `pub`: the import has to work without it.
  const keystore = { v: 1, kdf: 'scrypt', n: N, r, p, salt: saltText, nonce: nonceText, ct }
  return JSON.stringify({ ...keystore, ...changes })
}

it('writes what every build reads', async () => {
  const text = await exportEncryptedKeystore(secretKey, 'anAddress', PASSPHRASE)
  // The lengths follow from base64: 16 bytes of salt give 22 signs and "==", 24 of nonce give 32,
  // and 64 of key plus 16 of tag give 107 and "=".
  expect(text).toMatch(
    /^{"v":1,"kdf":"scrypt","n":32768,"r":8,"p":1,"salt":"[\w+/]{22}==","nonce":"[\w+/]{32}","ct":"[\w+/]{107}=","pub":"anAddress"}$/,
  )
  const { salt, nonce, ct } = JSON.parse(text)
  const key = scryptSync(PASSPHRASE, Buffer.from(salt, 'base64'), 32, {
    N: 32768,
    r: 8,
    p: 1,
    maxmem: 2 ** 26,
  })
  const [box, nonceBytes] = [ct, nonce].map((part) => Uint8Array.from(Buffer.from(part, 'base64')))
  expect(nacl.secretbox.open(box!, nonceBytes!, Uint8Array.from(key))).toEqual(secretKey)

  // Same key and passphrase again: salt and nonce must still be new, since a repeated pair would
  // seal two texts with the same key stream.
  const again = JSON.parse(await exportEncryptedKeystore(secretKey, '', PASSPHRASE))
  expect([again.salt, again.nonce]).not.toContain(salt)
  expect(again.nonce).not.toBe(nonce)
})

// The broken lines also cut through the base64 values, so blanks must go from the whole text and
// not just from its ends.
it.each([
  ['made at another cost', aKeystore(), PASSPHRASE],
  ['made at the usual cost', aKeystore({}, { N: 32768, r: 8, p: 1 }), PASSPHRASE],
  ['whose é is typed as two signs', aKeystore(), 'cafe\u0301 au lait'],
  [
    'that a mail program broke into lines',
    `\n ${aKeystore().replace(/(.{40})/g, '$1\r\n')} `,
    PASSPHRASE,
  ],
])('opens a keystore %s', async (_case, text, passphrase) => {
  expect(await importEncryptedKeystore(text, passphrase)).toEqual(secretKey)
})

const WRONG = 'Wrong passphrase, or the backup is corrupted.'
const UNKNOWN = 'Unrecognised keystore format.'
const { ct } = JSON.parse(aKeystore())

// The cost is judged before scrypt runs, so the greedy cases end at once. With r 4 and p 2, an n
// of 2 ** 24 means 2 ** 27 units of work where 2 ** 21 are allowed. A changed first sign of `ct`
// hits the tag and cannot be told from a wrong passphrase.
it.each([
  ['another passphrase', aKeystore(), 'cafe au lait', WRONG],
  [
    'a changed key',
    aKeystore({ ct: ct.replace(/^./, (first: string) => (first === 'A' ? 'B' : 'A')) }),
    PASSPHRASE,
    WRONG,
  ],
  [
    'half of the text',
    aKeystore().slice(0, 100),
    PASSPHRASE,
    'Not a valid Kesro keystore (bad JSON).',
  ],
  ['a bare number', '5', PASSPHRASE, UNKNOWN],
  ['nothing', 'null', PASSPHRASE, UNKNOWN],
  ['a version as text', aKeystore({ v: '1' }), PASSPHRASE, UNKNOWN],
  ['another derivation', aKeystore({ kdf: 'argon2' }), PASSPHRASE, UNKNOWN],
  ['no key', aKeystore({ ct: '' }), PASSPHRASE, UNKNOWN],
  ['a salt that is no base64', aKeystore({ salt: '!' }), PASSPHRASE, 'This backup is damaged.'],
  ['a short nonce', aKeystore({ nonce: 'AAAA' }), PASSPHRASE, 'This backup is damaged.'],
  ['an odd cost', aKeystore({ n: 1000 }), PASSPHRASE, 'This backup is damaged.'],
  ['gigabytes of memory', aKeystore({ n: 2 ** 24 }), PASSPHRASE, 'more memory and time'],
  ['hours of work', aKeystore({ p: 2 ** 20 }), PASSPHRASE, 'more memory and time'],
])('refuses %s', async (_case, text, passphrase, problem) => {
  await expect(importEncryptedKeystore(text, passphrase)).rejects.toThrow(problem)
})

// The limit itself is allowed: "seven 7" has 7 characters and fails, "eight 88" has 8 and passes.
it('asks for a passphrase of 8 characters', async () => {
  await expect(exportEncryptedKeystore(secretKey, '', 'seven 7')).rejects.toThrow(
    'Passphrase must be at least 8 characters.',
  )
  expect(await exportEncryptedKeystore(secretKey, '', 'eight 88')).toBeTruthy()
})
