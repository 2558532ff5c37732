/*
 * Runs the five steps of the wizard on one page, under a progress bar. What must outlast a step is
 * kept here: the creation and the chosen limit live above the step components, so a person may go
 * back while the wallet is being made and still find it. useStep owns the current step; the steps
 * only ask for goTo, which fades the old one out, swaps it and scrolls the page to the top.
 */
import { router } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import { type ScrollView, StyleSheet } from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { Eased } from '@/lib/ui/Eased'
import { Page } from '@/lib/ui/Page'
import { ProgressBar } from '@/lib/ui/ProgressBar'
import { SP } from '@/lib/ui/tokens'
import { CreateStep } from '@/lib/wallet/biometricWizard/CreateStep'
import { ExplainStep } from '@/lib/wallet/biometricWizard/ExplainStep'
import { FundStep } from '@/lib/wallet/biometricWizard/FundStep'
import { IntroStep } from '@/lib/wallet/biometricWizard/IntroStep'
import { PolicyStep } from '@/lib/wallet/biometricWizard/PolicyStep'
import { useCreateWallet } from '@/lib/wallet/biometricWizard/useCreateWallet'

/**
 * The order sets the progress bar and not the route, since each step's successor is named below.
 * Create is third of five, so the bar stands at 0.6.
 */
const STEPS = ['intro', 'explain', 'create', 'fund', 'policy'] as const
type Step = (typeof STEPS)[number]

const FADE_OUT_MS = 200
const FADE_IN_MS = 300

/** The Elder leads a newcomer to a wallet that opens with a fingerprint. */
export default function PasskeyWalletSetup() {
  const { activeElder } = useRegion()
  const page = useRef<ScrollView>(null)
  const { step, isLeaving, goTo } = useStep(() => page.current?.scrollTo({ y: 0, animated: false }))
  const creation = useCreateWallet()
  // A start value outside PolicyStep's presets would leave no radio chosen; 1 is among them.
  const [limitUsdc, setLimitUsdc] = useState(1)

  // These are called as plain functions. Rendered as components they would be new types at each
  // render, and React would mount the step afresh.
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
    <Page
      ref={page}
      header={
        <ProgressBar
          label="Wallet setup"
          share={(STEPS.indexOf(step) + 1) / STEPS.length}
          style={styles.progress}
        />
      }
      style={styles.page}
    >
      <Eased
        property="opacity"
        value={isLeaving ? 0 : 1}
        duration={isLeaving ? FADE_OUT_MS : FADE_IN_MS}
        // The second half of a double tap would press what the next step has in the same place.
        style={[styles.step, isLeaving && styles.leaving]}
      >
        {steps[step]()}
      </Eased>
    </Page>
  )
}

function useStep(onNext: () => void) {
  const [step, setStep] = useState<Step>('intro')
  const [isLeaving, setIsLeaving] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  // A second call within the fade replaces the first and starts the wait again: calls at 0 and 150
  // ms give one swap, at 350 ms.
  function goTo(next: Step) {
    clearTimeout(timer.current)
    setIsLeaving(true)
    timer.current = setTimeout(() => {
      setStep(next)
      setIsLeaving(false)
      onNext()
    }, FADE_OUT_MS)
  }

  return { step, isLeaving, goTo }
}

const styles = StyleSheet.create({
  progress: { height: 4, marginTop: SP[4], marginHorizontal: SP[4] },
  page: { paddingTop: 0, paddingBottom: SP[4] },
  step: { flexGrow: 1 },
  leaving: { pointerEvents: 'none' },
})
