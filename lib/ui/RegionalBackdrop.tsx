import { useRegion } from '@/lib/core/region/RegionProvider'
import { RegionalCloth } from '@/lib/ui/RegionalCloth'

/** The cloth of the person's region: the first child of a full screen. */
export function RegionalBackdrop() {
  const { config, detectedRegion, elderColors } = useRegion()
  return (
    <RegionalCloth
      regionKey={config?.region ?? detectedRegion ?? 'westAfrica'}
      primaryColor={elderColors.primary}
    />
  )
}
