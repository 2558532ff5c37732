import nacl from 'tweetnacl'

// Left to itself the library finds no source of randomness on the phone. Where the platform's own
// is missing this throws: a key must never be made from anything weaker.
nacl.setPRNG((target, count) => {
  const random = crypto.getRandomValues(new Uint8Array(count))
  target.set(random)
  random.fill(0)
})

export { nacl }
