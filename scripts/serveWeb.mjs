// Serves the built web app as a host for people would: under the content policy, compressed, with
// files that never change kept for good.
import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs'
import { createServer } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { gzipSync } from 'node:zlib'

import policies from './contentPolicy.js'

const TYPES = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.png': 'image/png',
  '.ico': 'image/x-icon',
  '.webp': 'image/webp',
  '.ttf': 'font/ttf',
}
const COMPRESSED = new Set(['.html', '.js', '.css', '.json', '.webmanifest', '.ttf'])

/**
 * @param {string} folder
 * @param {{ port?: number, backend?: string }} [options]
 * @returns {Promise<{ url: string, stop: () => Promise<unknown> }>}
 */
export function serveWeb(folder, { port = 0, backend } = {}) {
  const policy = policies.contentPolicy({ backend })
  const zipped = new Map()

  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url, 'http://localhost')
    const asked = join(folder, normalize(pathname))
    const isFile = asked.startsWith(folder) && existsSync(asked) && statSync(asked).isFile()
    // A missing script must not come back as the page: the browser would run HTML.
    if (!isFile && extname(pathname)) {
      response.writeHead(404).end()
      return
    }
    const file = isFile ? asked : join(folder, 'index.html')
    const type = extname(file)
    const headers = {
      'Content-Type': TYPES[type] ?? 'application/octet-stream',
      'Content-Security-Policy': policy,
      'X-Content-Type-Options': 'nosniff',
      'Referrer-Policy': 'no-referrer',
      'Cache-Control': /\/(_expo\/static|assets)\//.test(pathname)
        ? 'public, max-age=31536000, immutable'
        : 'no-cache',
    }
    const acceptsGzip = /\bgzip\b/.test(request.headers['accept-encoding'] ?? '')
    if (!COMPRESSED.has(type) || !acceptsGzip) {
      response.writeHead(200, headers)
      createReadStream(file).pipe(response)
      return
    }
    if (!zipped.has(file)) zipped.set(file, gzipSync(readFileSync(file), { level: 9 }))
    response.writeHead(200, { ...headers, 'Content-Encoding': 'gzip' })
    response.end(zipped.get(file))
  })

  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, 'localhost', () => {
      resolve({
        url: `http://localhost:${server.address().port}`,
        stop: () => {
          server.closeAllConnections()
          return new Promise((done) => server.close(done))
        },
      })
    })
  })
}
