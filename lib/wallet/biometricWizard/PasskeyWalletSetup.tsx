import { router } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Eased } from '@/lib/ui/Eased'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { RAD, SP } from '@/lib/ui/tokens'
import { CreateStep } from '@/lib/wallet/biometricWizard/CreateStep'
import { ExplainStep } from '@/lib/wallet/biometricWizard/ExplainStep'
import { FundStep } from '@/lib/wallet/biometricWizard/FundStep'
import { IntroStep } from '@/lib/wallet/biometricWizard/IntroStep'
import { PolicyStep } from '@/lib/wallet/biometricWizard/PolicyStep'
import { useCreateWallet } from '@/lib/wallet/biometricWizard/useCreateWallet'

const STEPS = ['intro', 'explain', 'create', 'fund', 'policy'] as const
type Step = (typeof STEPS)[number]

const FADE_OUT_MS = 200
const FADE_IN_MS = 300

/** The Elder leads a newcomer to a wallet that opens with a fingerprint. */
export default function PasskeyWalletSetup() {
  const { activeElder } = useRegion()
  const { top } = useSafeAreaInsets()
  const { step, isLeaving, goTo } = useStep()
  const creation = useCreateWallet()
  const [limitUsdc, setLimitUsdc] = useState(1)

  const steps = {
    intro: () => <IntroStep elder={activeElder} onContinue={() => goTo('explain')} />,
    explain: () => <ExplainStep onContinue={() => goTo('create')} onBack={() => goTo('intro')} />,
    create: () => (
      <CreateStep
        elderName={activeElder.name}
        {...creation}
        onBack={() => goTo('explain')}
        onFund={() => goTo('fund')}
        onSkip={() => goTo('policy')}
      />
    ),
    fund: () => <FundStep onSkip={() => goTo('policy')} />,
    policy: () => (
      <PolicyStep
        elderName={activeElder.name}
        limitUsdc={limitUsdc}
        onChoose={setLimitUsdc}
        onFinish={() => router.push('/(onboarding)/region')}
      />
    ),
  }

  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <View style={[styles.top, { paddingTop: top + SP[4] }]}>
        <Progress share={(STEPS.indexOf(step) + 1) / STEPS.length} />
      </View>
      <Eased
        property="opacity"
        value={isLeaving ? 0 : 1}
        duration={isLeaving ? FADE_OUT_MS : FADE_IN_MS}
        // The second half of a double tap would press what the next step has in the same place.
        style={[styles.step, isLeaving && styles.leaving]}
      >
        {steps[step]()}
      </Eased>
    </View>
  )
}

function useStep() {
  const [step, setStep] = useState<Step>('intro')
  const [isLeaving, setIsLeaving] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  function goTo(next: Step) {
    clearTimeout(timer.current)
    setIsLeaving(true)
    timer.current = setTimeout(() => {
      setStep(next)
      setIsLeaving(false)
    }, FADE_OUT_MS)
  }

  return { step, isLeaving, goTo }
}

function Progress({ share }: { share: number }) {
  const percent = Math.round(share * 100)
  return (
    <View
      role="progressbar"
      aria-label="Wallet setup"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={styles.track}
    >
      <View style={[styles.filled, { width: `${percent}%` }]} />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  top: { paddingHorizontal: SP[5] },
  track: {
    height: 4,
    overflow: 'hidden',
    borderRadius: RAD.pill,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  filled: { height: '100%', borderRadius: RAD.pill, backgroundColor: KESRO_COLORS.gold },
  step: { flex: 1 },
  leaving: { pointerEvents: 'none' },
})
