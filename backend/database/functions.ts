import type { World } from '../world'
import { cohereProxy, glmProxy } from './chatFunctions'
import { elderRag } from './elderRag'
import { gemmaProxy } from './gemmaProxy'

/** One function of the hosted project. It checks for itself whatever it wants to know of its caller. */
export type EdgeFunction = (request: Request, world: World) => Response | Promise<Response>

/** By the name that the app calls; each lives in a file of its own. */
export const functions = new Map<string, EdgeFunction>([
  ['gemma-proxy', gemmaProxy],
  ['cohere-proxy', cohereProxy],
  ['glm-proxy', glmProxy],
  ['elder-rag', elderRag],
])
