import type { PGlite } from '@electric-sql/pglite'
import type { Hono } from 'hono'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'

import type { Chain } from './chain/chain'

/** What every family of endpoints may use. */
export interface World {
  database: PGlite
  chain: Chain
  /** The folder that survives restarts; null when the world lives in memory only. */
  dataDir: string | null
  /** The address that clients reach this process under, without a trailing slash. */
  baseUrl: string
}

/** One family of endpoints: its routes and, where it speaks over sockets, who answers an upgrade. */
export interface Family {
  routes: Hono
  /** Returns true when the request was its own. */
  upgrade?: (request: IncomingMessage, socket: Duplex, head: Buffer) => boolean
  /** Takes leave of open websockets when the process ends; what is left unclosed is cut. */
  close?: () => void
}

export type MakeFamily = (world: World) => Family | Promise<Family>
