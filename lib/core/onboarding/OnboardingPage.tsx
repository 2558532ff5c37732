import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { Arriving } from '@/lib/ui/Arriving'
import { ElderEmblem } from '@/lib/ui/ElderEmblem'
import { Heading } from '@/lib/ui/Heading'
import type { IconName } from '@/lib/ui/Icon'
import { Page } from '@/lib/ui/Page'
import { SP } from '@/lib/ui/tokens'

interface Props {
  top?: ReactNode
  /** Stands in for the Elder of the person's own region. */
  elder?: Elder
  icon: IconName
  title: string
  subtitle: string
  children?: ReactNode
  /** Leaves the room to what stands below. */
  isDense?: boolean
  footer: ReactNode
}

/** One step of the first run: the Elder at your side, what it is about, and what to do. */
export function OnboardingPage(props: Props) {
  const { top, icon, title, subtitle, children, isDense = false, footer } = props
  const { activeElder } = useRegion()
  const { elder = activeElder } = props

  return (
    <Page footer={footer}>
      {top}
      <Arriving delay={100} duration={500} style={[styles.body, isDense && styles.dense]}>
        <Heading
          emblem={<ElderEmblem elder={elder} size={isDense ? 64 : 96} icon={icon} />}
          title={title}
          text={subtitle}
          titleStyle={isDense && styles.smallTitle}
        />
        {children}
      </Arriving>
    </Page>
  )
}

const styles = StyleSheet.create({
  body: { flexGrow: 1, justifyContent: 'center', gap: SP[5], paddingTop: SP[3] },
  dense: { gap: SP[4] },
  smallTitle: { fontSize: 23, lineHeight: 30 },
})
