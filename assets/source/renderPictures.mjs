/*
 * Turns the SVG strings of the picture modules into image files in the assets folder and in
 * public/icons, one job after another. sharp draws and encodes the single pictures; the animation
 * is put together by hand, as WebP chunks around separately encoded frames. Paths are resolved
 * against this module's own location, so the directory the command is started from does not
 * matter.
 */
import { mkdir, writeFile } from 'node:fs/promises'
import sharp from 'sharp'
import { aiAnimation, FRAME_MS } from './aiAnimation.mjs'
import { BACKGROUNDS } from './backgrounds.mjs'
import { hero } from './hero.mjs'
import { ICONS } from './icons.mjs'
import { logo } from './logo.mjs'

const assets = new URL('../', import.meta.url)
const path = (file) => new URL(file, assets).pathname

const webp = { effort: 6, smartSubsample: true }
const png = { compressionLevel: 9 }

async function still(file, svg, quality) {
  await sharp(Buffer.from(svg))
    .webp({ ...webp, quality })
    .toFile(path(file))
}

/**
 * Little-endian, as RIFF stores its numbers: bytes(1079, 3) gives 37 04 00.
 */
const bytes = (value, length) => {
  const buffer = Buffer.alloc(length)
  buffer.writeUIntLE(value, 0, length)
  return buffer
}

/**
 * The length leaves out the padding byte: a body of 5 bytes takes 4 + 4 + 5 + 1 = 14, with 5
 * written as its length.
 */
const chunk = (name, ...parts) => {
  const body = Buffer.concat(parts)
  return Buffer.concat([
    Buffer.from(name),
    bytes(body.length, 4),
    body,
    Buffer.alloc(body.length % 2),
  ])
}

// The encoder's own animations store only what changed, and lose slow changes between dark tones
// in blocks. Here every frame is whole, which also makes the file smaller.
async function animation(file, { width, height, frames }) {
  // WebP stores the sides of a canvas or a frame less one.
  const size = [bytes(width - 1, 3), bytes(height - 1, 3)]
  // Loop count 0 repeats without end, flag 2 in VP8X marks an animation, and flag 2 in a frame
  // overwrites the canvas instead of blending with it.
  const [forever, animated, replace] = [bytes(0, 2), bytes(2, 4), bytes(2, 1)]
  const whole = []
  for (const svg of frames) {
    const still = await sharp(Buffer.from(svg))
      .removeAlpha()
      .webp({ ...webp, quality: 78 })
      .toBuffer()
    // Drops the still's own RIFF header of 4 + 4 + 4 bytes; what follows goes into the frame as it
    // is.
    const image = still.subarray(12)
    whole.push(chunk('ANMF', bytes(0, 6), ...size, bytes(FRAME_MS, 3), replace, image))
  }
  const content = [
    Buffer.from('WEBP'),
    chunk('VP8X', animated, ...size),
    chunk('ANIM', bytes(0xff000000, 4), forever),
    ...whole,
  ]
  await writeFile(path(file), chunk('RIFF', ...content))
}

const jobs = {
  logo: async () => {
    const few = { ...png, palette: true, quality: 100 }
    await sharp(Buffer.from(logo())).png(few).toFile(path('kesro-logo.png'))
    await writeFile(path('kesro-mark.svg'), `${logo({ fill: 'currentColor' })}\n`)
  },
  icons: async () => {
    for (const folder of ['icons', '../public/icons']) {
      await mkdir(path(folder), { recursive: true })
    }
    for (const { file, opaque, svg } of ICONS) {
      const icon = sharp(Buffer.from(svg))
      await (opaque ? icon.removeAlpha() : icon).png(png).toFile(path(file))
    }
  },
  hero: async () => {
    await still('kesro-home.webp', hero(), 85)
    // The phone's GL module, which draws particles into the picture, reads no WebP.
    const texture = sharp(Buffer.from(hero())).resize(720).jpeg({ quality: 80, mozjpeg: true })
    await texture.toFile(path('kesro-home-texture.jpg'))
  },
  backgrounds: async () => {
    for (const { file, svg } of BACKGROUNDS) await still(file, svg, 96)
  },
  animation: () => animation('ai-page-animation.webp', aiAnimation()),
}

// Names on the command line render only those; without any, everything is rendered.
const wanted = process.argv.slice(2)
for (const [name, job] of Object.entries(jobs)) {
  if (wanted.length === 0 || wanted.includes(name)) await job()
}
