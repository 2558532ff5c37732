// Stands in the place of the app's screens while `npm run kit` runs. No build for people holds it.
import { registerRootComponent } from 'expo'

import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { WritingDirection } from '@/lib/core/region/WritingDirection'
import { PhoneFrame } from '@/lib/core/shell/PhoneFrame'
import { registerFonts } from '@/lib/core/shell/startUp'
import { KesroAlertProvider } from '@/lib/ui/KesroAlertProvider'
import { KitPage } from '@/lib/ui/kit/KitPage'
import { ToastProvider } from '@/lib/ui/ToastProvider'

registerFonts()

registerRootComponent(() => (
  <RegionProvider>
    <WritingDirection>
      <ToastProvider>
        <KesroAlertProvider>
          <PhoneFrame>
            <KitPage />
          </PhoneFrame>
        </KesroAlertProvider>
      </ToastProvider>
    </WritingDirection>
  </RegionProvider>
))
