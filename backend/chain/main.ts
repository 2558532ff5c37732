// The chain alone, for tests that need no database: it stands in a second.
import { BackendServer } from '../server'
import type { World } from '../world'
import { Chain } from './chain'
import { makeSolanaFamily } from './solanaFamily'

async function main() {
  const server = new BackendServer()
  const port = await server.listen(['127.0.0.1'], 0)
  const chain = new Chain(null)
  const world: Pick<World, 'chain'> = { chain }
  server.open([await makeSolanaFamily(world as World)])
  console.log(`Kesro chain ready: http://127.0.0.1:${port}`)
}

void main()
