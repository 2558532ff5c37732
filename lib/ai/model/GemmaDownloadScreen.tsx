/*
 * Shows one page at a time for the state that `useModelDownload` keeps: checking, no model
 * possible, ready, downloading, failed or the offer. The first condition that holds wins, so their
 * order matters. The buttons only call the hook's functions; a change of its status then brings
 * the next page, or the hook leads home.
 */
import { StyleSheet, Text, View } from 'react-native'

import { MODEL_BYTES } from '@/lib/ai/model/modelStatus'
import { useModelDownload } from '@/lib/ai/model/useModelDownload'
import { OnboardingPage } from '@/lib/core/onboarding/OnboardingPage'
import { ELDERS, getElderByRegion } from '@/lib/core/region/elders'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { Button } from '@/lib/ui/Button'
import { Loading } from '@/lib/ui/Loading'
import { Notice } from '@/lib/ui/Notice'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { ProgressBar } from '@/lib/ui/ProgressBar'
import { FONT } from '@/lib/ui/type'

/**
 * Counts a gigabyte as 1e9 bytes and keeps one decimal: 2_583_085_056 bytes give "2.6GB",
 * 3_654_467_584 give "3.7GB".
 */
function formatSize(bytes: number): string {
  return `${(bytes / 1e9).toFixed(1)}GB`
}

/** Offers to keep the Elder's language model on this phone. */
export default function GemmaDownloadScreen() {
  const { config } = useRegion()
  const { isChecking, status, download, cancel, skip, goHome } = useModelDownload()
  // The first Elder stands in when no Elder is found for the region, as the pages below need one.
  const elder = getElderByRegion(config?.region ?? '') ?? ELDERS[0]
  // `MODEL_BYTES` has no entry for "none". E2B fills in there, and the page for "none" shows no
  // size.
  const size = formatSize(MODEL_BYTES[status.variant === 'E4B' ? 'E4B' : 'E2B'])

  // Has to come first: the status starts out as "none", and without this a phone that can run a
  // model would briefly see the cloud page.
  if (isChecking) {
    return (
      <View style={styles.checking}>
        <Loading />
      </View>
    )
  }

  // Also what remains when the check failed before it found a variant. `goHome` stores nothing, so
  // the check is made again when the screen next opens.
  if (status.variant === 'none') {
    return (
      <OnboardingPage
        elder={elder}
        icon="cloud"
        title="Cloud AI Mode"
        subtitle="Your device will use our secure cloud AI for Elder conversations. Your privacy is still protected, queries are anonymized."
        footer={<Button label="Continue" onPress={goHome} />}
      />
    )
  }

  if (status.downloaded) {
    return (
      <OnboardingPage
        elder={elder}
        icon="tickCircle"
        title={`${elder.name} is Ready`}
        subtitle={`Your conversations are private. ${elder.name} runs entirely on your device.`}
        footer={<Button label="Start Talking" icon="forward" onPress={goHome} />}
      />
    )
  }

  // Going home leaves the transfer running, as the model manager holds it and not this screen.
  // "Cancel" ends it.
  if (status.downloading) {
    return (
      <OnboardingPage
        elder={elder}
        icon="person"
        title={`Downloading ${elder.name}`}
        subtitle={`${Math.round(status.progress * 100)}% of ${size}`}
        footer={
          <>
            <Button label="Keep Using Kesro" onPress={goHome} />
            <Button label="Cancel" kind="quiet" onPress={cancel} />
          </>
        }
      >
        <ProgressBar label="Download" share={status.progress} />
        <Text style={styles.hint}>You can keep using Kesro while this downloads</Text>
      </OnboardingPage>
    )
  }

  // A new attempt clears the error, which brings the progress page back.
  if (status.error) {
    return (
      <OnboardingPage
        elder={elder}
        icon="cloudOff"
        title="Download Interrupted"
        subtitle={status.error}
        footer={
          <>
            <Button label="Resume Download" icon="refresh" onPress={download} />
            <Button label="Use Cloud Version Instead" kind="quiet" onPress={skip} />
          </>
        }
      />
    )
  }

  // Also where a cancelled download leads, since cancelling sets no error.
  return (
    <OnboardingPage
      elder={elder}
      icon="person"
      title="Your Elder is Getting Smarter"
      subtitle={`We're downloading a private AI model to your phone. Once it's ready, ${elder.name} will run entirely on your device. Your conversations stay on your phone, private, even without internet.`}
      footer={
        <>
          <Button label={`Download Now, ~${size}`} icon="download" onPress={download} />
          <Button label="Use Cloud Version for Now" kind="quiet" onPress={skip} />
        </>
      }
    >
      <Notice
        text={`Download size: approximately ${size}. Recommended: connect to Wi-Fi before continuing.`}
      />
    </OnboardingPage>
  )
}

const styles = StyleSheet.create({
  checking: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  hint: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
})
