/*
 * Joins a drawing surface to the particle animation that runs on it. The surface hands over a
 * canvas, which goes into state and so triggers the effect that starts the drawing; the layer then
 * fades in. The touch handlers write into the very object that the animation reads, so a moving
 * finger reaches the next frame without a render.
 */
import { useEffect, useRef, useState } from 'react'
import { Dimensions, type GestureResponderEvent, StyleSheet, View } from 'react-native'

import { Eased } from '@/lib/ui/Eased'
import { type FlowFieldCanvas, startFlowField } from '@/lib/core/gate/FlowFieldDrawing'
import type { Point } from '@/lib/core/gate/FlowFieldParticles'
import { FlowFieldSurface } from '@/lib/core/gate/FlowFieldSurface'
import { PWA_MAX_WIDTH } from '@/lib/core/width'

const { width, height } = Dimensions.get('window')
const AREA = { width: Math.min(width, PWA_MAX_WIDTH), height }
/**
 * From the nearest corner, at 0, 0, this point is about 1414 away, far beyond the push radius of
 * 150, so no particle feels it.
 */
const AWAY = -1000

/** Particles that drift over the hero picture and give way to a finger. */
export default function FlowFieldBg() {
  const [canvas, setCanvas] = useState<FlowFieldCanvas | null>(null)
  const [isDrawn, setIsDrawn] = useState(false)
  // Read by every frame, so it is changed in place and draws nothing anew here.
  const pointer = useRef<Point>({ x: AWAY, y: AWAY })

  useEffect(() => {
    if (!canvas) return
    try {
      const stop = startFlowField(canvas, AREA, pointer.current)
      // Asked for after startFlowField has queued its own first frame, so the fade starts once
      // that one has been drawn.
      const firstFrame = requestAnimationFrame(() => setIsDrawn(true))
      return () => {
        stop()
        cancelAnimationFrame(firstFrame)
      }
    } catch (error) {
      console.warn('[EntryGate] No particles:', error)
    }
  }, [canvas])

  function follow({ nativeEvent }: GestureResponderEvent) {
    pointer.current.x = nativeEvent.locationX
    pointer.current.y = nativeEvent.locationY
  }

  function letGo() {
    pointer.current.x = AWAY
    pointer.current.y = AWAY
  }

  return (
    <View
      style={StyleSheet.absoluteFill}
      onStartShouldSetResponder={() => true}
      onMoveShouldSetResponder={() => true}
      onResponderMove={follow}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
    >
      <Eased
        property="opacity"
        value={isDrawn ? 0.7 : 0}
        duration={400}
        style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
      >
        <FlowFieldSurface onReady={setCanvas} />
      </Eased>
    </View>
  )
}
