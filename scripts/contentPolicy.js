// What the page in the browser may load and whom it may speak to. Whatever serves it sends this.

/** @param {{ backend?: string, isDevelopment?: boolean }} [where] */
function contentPolicy({ backend, isDevelopment } = {}) {
  const local = backend ? ` ${backend} ${socketsOf(backend).join(' ')}` : ''
  // The development server swaps changed modules by evaluating them.
  const evaluation = isDevelopment ? " 'unsafe-eval'" : ''
  const devServer = isDevelopment ? " 'self' ws://localhost:*" : " 'self'"
  return [
    "default-src 'none'",
    `script-src 'self'${evaluation}`,
    "style-src 'self' 'unsafe-inline'",
    `img-src 'self' data: blob: https:${local}`,
    `media-src 'self' blob: https:${local}`,
    "font-src 'self'",
    `connect-src${devServer} https: wss:${local}`,
    "manifest-src 'self'",
    "worker-src 'self'",
    "base-uri 'none'",
    "form-action 'none'",
    "frame-ancestors 'none'",
  ].join('; ')
}

/** The chain library opens its socket one port above the address of its requests. */
function socketsOf(address) {
  const { hostname, port } = new URL(address)
  return [`ws://${hostname}:${port}`, `ws://${hostname}:${Number(port) + 1}`]
}

module.exports = { contentPolicy }
