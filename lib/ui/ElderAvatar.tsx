/*
 * Draws a round portrait of an elder, or the initials where there is no avatar, with an optional
 * halo behind it and name below it. The elder's region picks the colours of halo, rim and text.
 * Halo and name are positioned absolutely, so the box takes up size by size in the layout whether
 * they are shown or not. Bundled pictures are cropped to the face, while those given as a string
 * are sized to the disc as a whole.
 */
import { memo } from 'react'
import { Image, StyleSheet, Text, View } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { accentOnBlack } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'

interface Props {
  elder: Omit<Elder, 'avatar'> & { avatar?: Elder['avatar'] }
  /** The diameter. */
  size: number
  showGlow?: boolean
  showName?: boolean
}

// The app's portraits are tall posters of one format. The disc shows the square around the face.
const PORTRAIT = { width: 1080, height: 1920 }
/**
 * In the poster's own pixels: the square runs from 150 to 930 across and from 365 to 1145 down.
 */
const FACE = { left: 150, top: 365, side: 780 }

// Decoded near the size that is shown: a whole poster takes 8 MB, and a list shows nine.
const DECODING = { resizeMethod: 'resize', resizeMultiplier: 2 } as const

/**
 * Counts both sides: 2 of rim and 2 of gap on each make 2 * (2 + 2) = 8.
 */
const PORTRAIT_INSET = 8
const GLOW_REACH = 6

function Portrait({ source, diameter }: { source: Elder['avatar']; diameter: number }) {
  const isRemote = typeof source === 'string'
  // For a diameter of 78 the scale is 78 / 780 = 0.1. The poster is then laid out at 108 by 192
  // and shifted by -15 and -36.5, which puts the face's corner on the corner of the clip.
  const scale = diameter / FACE.side
  const crop = {
    width: PORTRAIT.width * scale,
    height: PORTRAIT.height * scale,
    // Pinned to the left: margins count from the side where reading begins.
    position: 'absolute',
    left: -FACE.left * scale,
    top: -FACE.top * scale,
  } as const
  return (
    <View style={[styles.clip, circle(diameter)]}>
      <Image
        source={isRemote ? { uri: source } : source}
        style={isRemote ? circle(diameter) : crop}
        fadeDuration={0}
        {...DECODING}
      />
    </View>
  )
}

function circle(diameter: number) {
  return { width: diameter, height: diameter, borderRadius: diameter / 2 }
}

/**
 * "Ana Maria" gives "AM". A doubled space adds nothing, since charAt of an empty word is empty.
 * The length has no limit: three words give three letters.
 */
function initialsOf(name: string): string {
  return name
    .split(' ')
    .map((word) => word.charAt(0))
    .join('')
}

function ElderAvatarView({ elder, size, showGlow = false, showName = false }: Props) {
  const { primary, glow } = KESRO_COLORS.elders[elder.region]
  const textColor = accentOnBlack(primary)

  return (
    <View style={[styles.box, { width: size, height: size }]}>
      {showGlow && (
        // Android draws a raised view over its siblings: the halo is raised inside a box of its own.
        <View style={styles.halo} collapsable={false}>
          <View
            style={[
              styles.glow,
              circle(size + 2 * GLOW_REACH),
              { backgroundColor: glow, shadowColor: primary },
            ]}
          />
        </View>
      )}
      <View style={[styles.disc, circle(size), showGlow && { borderColor: primary }]}>
        {elder.avatar ? (
          <Portrait source={elder.avatar} diameter={size - PORTRAIT_INSET} />
        ) : (
          <Text
            accessibilityLabel={elder.name}
            allowFontScaling={false}
            style={[styles.initials, { color: textColor, fontSize: 0.3 * size }]}
          >
            {initialsOf(elder.name)}
          </Text>
        )}
      </View>
      {showName && (
        <Text
          numberOfLines={1}
          style={[styles.name, { color: textColor, top: size + 4, width: 2 * size }]}
        >
          {elder.name}
        </Text>
      )}
    </View>
  )
}

/**
 * The elder's name and region are not compared, so they have to stay fixed for an id. An elder
 * field newly used in the drawing belongs in this comparison, or its changes won't show.
 */
export const ElderAvatar = memo(
  ElderAvatarView,
  (before, after) =>
    before.elder.id === after.elder.id &&
    before.elder.avatar === after.elder.avatar &&
    before.size === after.size &&
    before.showGlow === after.showGlow &&
    before.showName === after.showName,
)

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  halo: { position: 'absolute', left: -GLOW_REACH, top: -GLOW_REACH },
  glow: {
    opacity: 0.4,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 16,
    shadowOpacity: 0.8,
    elevation: 2,
  },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: 'rgba(255,255,255,0.15)',
    backgroundColor: KESRO_COLORS.cardDark,
  },
  clip: { overflow: 'hidden' },
  initials: { fontFamily: FONT.bold, letterSpacing: 1 },
  name: { position: 'absolute', fontFamily: FONT.regular, fontSize: 10, textAlign: 'center' },
})
