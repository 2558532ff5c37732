import { Asset } from 'expo-asset'
import { useEffect, useRef } from 'react'

import type { FlowFieldSurfaceProps } from '@/lib/core/gate/FlowFieldDrawing'

// Sharper than this is not seen, and costs the most on the phones that have the least.
const MAX_SCALE = 2

// Decoded beside the page's own thread: given an <img>, the GL context would decode it on that.
async function loadPicture(width: number): Promise<ImageBitmap> {
  const answer = await fetch(Asset.fromModule(require('@/assets/kesro-home.webp')).uri)
  return createImageBitmap(await answer.blob(), {
    resizeWidth: width,
    premultiplyAlpha: 'none',
  })
}

export function FlowFieldSurface({ onReady }: FlowFieldSurfaceProps) {
  const element = useRef<HTMLCanvasElement>(null)

  useEffect(() => {
    const canvas = element.current!
    const scale = Math.min(window.devicePixelRatio, MAX_SCALE)
    canvas.width = canvas.clientWidth * scale
    canvas.height = canvas.clientHeight * scale
    const gl = canvas.getContext('webgl', {
      alpha: false,
      antialias: false,
      // A browser that would draw with the processor makes the whole intro stutter.
      failIfMajorPerformanceCaveat: true,
    })
    if (!gl) return

    let isShown = true
    loadPicture(canvas.width).then(
      (pixels) => {
        if (!isShown) return
        const picture = { pixels, width: pixels.width, height: pixels.height }
        onReady({ gl, picture, present: () => undefined })
      },
      () => undefined,
    )
    return () => {
      isShown = false
      gl.getExtension('WEBGL_lose_context')?.loseContext()
    }
  }, [onReady])

  return (
    <canvas
      aria-hidden
      ref={element}
      style={{ position: 'absolute', width: '100%', height: '100%', pointerEvents: 'none' }}
    />
  )
}
