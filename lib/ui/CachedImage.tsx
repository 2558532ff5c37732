import { type ReactNode, useEffect, useState } from 'react'
import { Image, type ImageProps, type StyleProp, View, type ViewStyle } from 'react-native'

import { getCachedUriDeduped, getResolvedUri } from '@/lib/ui/cachedImage'

interface CachedImageProps extends ImageProps {
  /** Stands in when the picture can't be had. Without it the picture's place stays empty. */
  fallback?: ReactNode
}

/** A picture from the network that is downloaded once, or one that came with the app. */
export function CachedImage({ fallback, ...picture }: CachedImageProps) {
  const { source } = picture
  const address = typeof source === 'object' && 'uri' in source ? source.uri : undefined
  if (!address || !/^https?:/i.test(address)) return <Image {...picture} fadeDuration={0} />
  // Another address is another picture: nothing of the one before may show.
  return <RemoteImage key={address} {...picture} address={address} fallback={fallback} />
}

function RemoteImage({
  address,
  fallback,
  ...picture
}: CachedImageProps & {
  address: string
}) {
  const [uri, setUri] = useState<string | null>(() => getResolvedUri(address) ?? address)

  useEffect(() => {
    if (getResolvedUri(address)) return
    let isShown = true
    getCachedUriDeduped(address).then((found) => isShown && setUri(found))
    return () => {
      isShown = false
    }
  }, [address])

  if (!uri) return fallback ?? <View style={picture.style as StyleProp<ViewStyle>} />
  return (
    <Image
      {...picture}
      source={{ uri }}
      fadeDuration={0}
      onError={(event) => {
        picture.onError?.(event)
        // The phone clears its cache when it runs out of room, also under a running app.
        setUri(uri === address ? null : address)
      }}
    />
  )
}
