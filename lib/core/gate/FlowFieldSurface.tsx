import { Asset } from 'expo-asset'
import { type ExpoWebGLRenderingContext, GLView } from 'expo-gl'
import { StyleSheet } from 'react-native'

import type { FlowFieldSurfaceProps } from '@/lib/core/gate/FlowFieldDrawing'

export function FlowFieldSurface({ onReady }: FlowFieldSurfaceProps) {
  // The GL module reads JPEG and PNG only, so the hero has a copy for it.
  async function prepare(gl: ExpoWebGLRenderingContext) {
    const file = await Asset.fromModule(require('@/assets/kesro-home-texture.jpg')).downloadAsync()
    // The file itself stands where a browser takes a picture.
    const pixels = file as unknown as TexImageSource
    const picture = { pixels, width: file.width!, height: file.height! }
    onReady({ gl, picture, present: () => gl.endFrameEXP() })
  }

  return (
    <GLView
      style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
      onContextCreate={(gl) => {
        prepare(gl as ExpoWebGLRenderingContext).catch((error) =>
          console.warn('[EntryGate] No particles:', error),
        )
      }}
    />
  )
}
