/*
 * Plays the cluster's side with a key pair of its own and checks that what the app seals can be
 * opened there. A spied fetch serves the public key, and each test loads the module afresh,
 * because the module keeps the key it has fetched. The tests also cover bad key answers, the
 * commitment's exact input and the opening of contributions.
 */
import { RescueCipher } from '@arcium-hq/client'
import { x25519 } from '@noble/curves/ed25519.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'

import { nacl } from '@/lib/wallet/keys/nacl'

// The app has nothing of Node's: the cipher must do without.
jest.mock('crypto', () => ({}))

const cluster = x25519.keygen()
const clusterKey = bytesToHex(cluster.publicKey)
/**
 * Each byte is ab in hex, so the metadata must show 'ab' 32 times.
 */
const bettor = new Uint8Array(32).fill(0xab)

/**
 * The module looks fetch up when it calls it, so every fresh copy meets this one spy.
 */
const answers = jest.spyOn(globalThis, 'fetch')

/**
 * Builds a new Response for each call, since a body can be read only once.
 */
function answerWith(body: unknown, status = 200) {
  answers.mockImplementation(async () => new Response(JSON.stringify(body), { status }))
}

/** As after a fresh start of the app, with no key held. */
function freshApp() {
  let app!: typeof import('@/lib/ai/betEncryption')
  // Runs its callback at once and with an empty module registry, so app is set before the return.
  jest.isolateModules(() => {
    app = require('@/lib/ai/betEncryption')
  })
  return app
}

/**
 * The other half of the key exchange: the cluster's secret key with the one-time public key gives
 * the secret that the app got from the opposite halves.
 */
function openAsCluster(sealed: {
  ciphertext: Uint8Array
  ephemeralPub: Uint8Array
  nonce: Uint8Array
}) {
  const cipher = new RescueCipher(x25519.getSharedSecret(cluster.secretKey, sealed.ephemeralPub))
  return cipher.decrypt([[...sealed.ciphertext]], sealed.nonce)[0]
}

beforeEach(() => {
  // Clears the counted calls only; the next line replaces what an earlier test had fetch answer.
  answers.mockClear()
  answerWith({ pubkey: clusterKey })
})

it.each([
  [1.5, 1_500_000_000n],
  [0.1 + 0.2, 300_000_000n],
  [0.0000000025, 3n],
  [123_456.789012345, 123_456_789_012_345n],
])('seals %p SOL so that the cluster reads %p lamports', async (amount, lamports) => {
  const sealed = await freshApp().encryptBetAmount(amount, bettor)
  expect(openAsCluster(sealed)).toBe(lamports)
  expect(sealed.metadata).toEqual({
    scheme: 'x25519-rescuecipher',
    version: 4,
    mxeSource: 'proxy',
    mxeClusterId: 'arcium-proxy',
    bettor: 'ab'.repeat(32),
  })
})

it('never seals one amount the same way twice, and asks for the key once', async () => {
  const app = freshApp()
  const [one, other] = [
    await app.encryptBetAmount(2, bettor),
    await app.encryptBetAmount(2, bettor),
  ]
  // All three must differ: a repeated one-time key or nonce would show here, even if the
  // ciphertext changed.
  for (const part of ['ciphertext', 'ephemeralPub', 'nonce'] as const) {
    expect(one[part]).not.toEqual(other[part])
  }
  expect(answers).toHaveBeenCalledTimes(1)
})

// The empty pubkey in the first row must count as missing, and the prefix must go in either case
// of its x.
it.each([
  ['the key under its second name', { pubkey: '', publicKey: `0x${clusterKey}` }],
  ['the key under its third name', { x25519PubKey: `0X${clusterKey.toUpperCase()}` }],
])('takes %s', async (_case, body) => {
  answerWith(body)
  expect((await freshApp().getMXEPublicKey()).pubkey).toEqual(cluster.publicKey)
})

// The refusal carries a good key, so the status alone must stop it. Cutting two hex digits leaves
// 31 bytes, adding two makes 33.
it.each([
  ['a refusal', { pubkey: clusterKey }, 502],
  ['no key', {}, 200],
  ['31 bytes', { pubkey: clusterKey.slice(2) }, 200],
  ['33 bytes', { pubkey: `${clusterKey}00` }, 200],
  ['text that is no key', { pubkey: 'z'.repeat(64) }, 200],
])('seals nothing after %s, and recovers with the server', async (_case, body, status) => {
  // One copy of the module for both attempts: a failure that was remembered would make the second
  // one fail too.
  const app = freshApp()
  answerWith(body, status)
  await expect(app.encryptBetAmount(1, bettor)).rejects.toThrow('[Arcium] MXE pubkey unavailable.')
  answerWith({ pubkey: clusterKey })
  await expect(app.encryptBetAmount(1, bettor)).resolves.toBeDefined()
})

it('commits to the amount, the bettor and the market', async () => {
  const { generateZkProof } = freshApp()
  const { proof, publicInputs } = await generateZkProof(1.5, 'Bettor', 'Market')
  const blinding = proof.slice(0, 32)
  // f83f at the end is 1.5 as a 64-bit float, lowest byte first.
  const input = `000000000000f83f|${bytesToHex(blinding)}|Bettor|Market`
  expect(hexToBytes(publicInputs.commitment)).toEqual(sha256(utf8ToBytes(input)))
  expect(proof.slice(32)).toEqual(hexToBytes(publicInputs.commitment))
  expect((await generateZkProof(1.5, 'Bettor', 'Market')).proof.slice(0, 32)).not.toEqual(blinding)
})

it('opens a sealed contribution, and nothing that was touched', async () => {
  const { decryptBetAmount } = freshApp()
  const sender = x25519.keygen()
  const nonce = nacl.randomBytes(24)
  // Eight bytes in the machine's own order, which must be little-endian to match what the module
  // reads.
  const figure = new Uint8Array(new Float64Array([0.25]).buffer)
  const shared = x25519.getSharedSecret(sender.secretKey, cluster.publicKey)
  const sealed = concatBytes(sender.publicKey, nonce, nacl.secretbox(figure, nonce, shared))
  expect(await decryptBetAmount(sealed, cluster.secretKey)).toBe(0.25)
  const problem = '[Arcium] decryption failed, wrong key or corrupted data'
  await expect(decryptBetAmount(sealed, sender.secretKey)).rejects.toThrow(problem)
  // 40 bytes end within the nonce, so this is turned away by length before any opening.
  await expect(decryptBetAmount(sealed.slice(0, 40), cluster.secretKey)).rejects.toThrow(problem)
})
