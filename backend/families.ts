import { makeClusterFamily } from './api/ai/cluster'
import { makeCohereFamily } from './api/ai/cohere'
import { makeOracleFamily } from './api/ai/oracle'
import { makeAuthFamily } from './api/auth'
import { makeGeoFamily } from './api/geo'
import { makePointsFamily } from './api/points'
import { makeReferralFamily } from './api/referral'
import { makeServicesFamily } from './api/services'
import { makeSolanaFamily } from './chain/solanaFamily'
import { makeDatabaseFamily } from './database/family'
import { makeFeedsFamily } from './feeds/family'
import type { MakeFamily } from './world'

/** Everything that the backend answers. A new family of endpoints is a new line here. */
export const families: MakeFamily[] = [
  makeDatabaseFamily,
  makeSolanaFamily,
  makeAuthFamily,
  makeServicesFamily,
  makeGeoFamily,
  makePointsFamily,
  makeReferralFamily,
  makeCohereFamily,
  makeOracleFamily,
  makeClusterFamily,
  makeFeedsFamily,
]
