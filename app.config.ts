// First: Expo reads this file alone, and the settings that it imports are TypeScript too.
import 'tsx/cjs'

import type { ExpoConfig } from 'expo/config'

import { settings } from './lib/core/settings'

const GROUND = '#000000'

// A build for people must reach real servers. Tests and the local app say that they mean this machine.
function refuseLocalAddresses() {
  const isForPeople = process.env.NODE_ENV === 'production' && !process.env.KESRO_LOCAL_BUILD
  if (!isForPeople) return
  const addresses = [
    settings.apiUrl,
    settings.databaseUrl,
    ...Object.values(settings.solanaRpc),
    ...Object.values(settings.feeds),
    settings.promptSealingUrl,
  ]
  const local = addresses.filter((address) => !address.startsWith('https://'))
  if (local.length === 0) return
  throw new Error(
    `This production build would reach ${[...new Set(local)].join(', ')}. Set the addresses of ` +
      '.env.example to https ones, or KESRO_LOCAL_BUILD=1 for a build that stays on this machine.',
  )
}

export default function config(): ExpoConfig {
  refuseLocalAddresses()

  const updatesUrl = process.env.KESRO_UPDATES_URL
  const certificate = process.env.KESRO_UPDATES_CERTIFICATE

  return {
    name: 'Kesro',
    slug: 'kesro',
    version: '1.0.0',
    scheme: 'kesro',
    platforms: ['android', 'web'],
    orientation: 'portrait',
    userInterfaceStyle: 'dark',
    backgroundColor: GROUND,
    icon: './assets/icons/icon.png',
    runtimeVersion: { policy: 'appVersion' },
    android: {
      package: 'app.kesro',
      // The toolkit asks for these. The app draws over no other app and keeps its files to itself.
      blockedPermissions: [
        'android.permission.SYSTEM_ALERT_WINDOW',
        'android.permission.READ_EXTERNAL_STORAGE',
        'android.permission.WRITE_EXTERNAL_STORAGE',
      ],
      adaptiveIcon: {
        foregroundImage: './assets/icons/adaptive-foreground.png',
        monochromeImage: './assets/icons/adaptive-monochrome.png',
        backgroundColor: GROUND,
      },
    },
    web: { bundler: 'metro', output: 'single', favicon: './assets/icons/favicon.png' },
    updates:
      updatesUrl && certificate
        ? {
            url: updatesUrl,
            // Scripts that arrive over the air run only when this certificate's owner signed them.
            codeSigningCertificate: certificate,
            codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
          }
        : { enabled: false },
    plugins: [
      // Without its list of every screen, which anybody could open by its address.
      ['expo-router', { sitemap: false }],
      // Listed, because it also keeps the sealed values out of the phone's backups.
      'expo-secure-store',
      'expo-font',
      ['expo-audio', { microphonePermission: false, recordAudioAndroid: false }],
      ['expo-build-properties', { android: { usesCleartextTraffic: false } }],
    ],
  }
}
