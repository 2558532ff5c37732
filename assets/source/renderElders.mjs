// Draws the Elders' portraits: node assets/source/renderElders.mjs [id ...]
import { readdir, writeFile } from 'node:fs/promises'
import sharp from 'sharp'

const MAX_BYTES = 120_000
const sources = new URL('./elders/', import.meta.url)
const portraits = new URL('../elders/', import.meta.url)
const tools = ['kit', 'sculpt', 'trace']
const wanted = process.argv.slice(2)

for (const file of (await readdir(sources)).sort()) {
  const id = file.replace(/\.mjs$/, '')
  // A name that the replace leaves unchanged is no .mjs file. Helper modules are skipped too, and
  // ids on the command line narrow the rest.
  if (id === file || tools.includes(id) || (wanted.length && !wanted.includes(id))) continue
  const { draw } = await import(new URL(file, sources))
  const picture = await sharp(Buffer.from(draw())).removeAlpha().png().toBuffer()
  let quality = 92
  let webp
  // Quality falls from 92 in steps of 4 until the file fits; 44 is the last value tried, since
  // reaching 40 ends the loop.
  do {
    webp = await sharp(picture).webp({ quality, effort: 6, smartSubsample: true }).toBuffer()
    quality -= 4
  } while (webp.length > MAX_BYTES && quality > 40)
  if (webp.length > MAX_BYTES)
    throw new Error(`${id} is ${webp.length} bytes, more than ${MAX_BYTES}`)
  await writeFile(new URL(`${id}.webp`, portraits), webp)
  // The loop has already lowered quality once more, so 4 is added back.
  console.log(`${id}: ${Math.round(webp.length / 1024)} KB at quality ${quality + 4}`)
}
