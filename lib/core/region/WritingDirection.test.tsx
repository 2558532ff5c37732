/*
 * Checks WritingDirection on the phone against a mocked region context. While the stored choice
 * loads, I18nManager must not be told anything; afterwards each change of language has to turn
 * both the tree and the phone's own setting.
 */
import { render, screen } from '@testing-library/react-native'
import { I18nManager, Text } from 'react-native'

import { LANGUAGES } from '@/lib/core/region/languages'
import { WritingDirection } from '@/lib/core/region/WritingDirection'
import { useIsRightToLeft } from '@/lib/ui/useIsRightToLeft'

const mockRegion = { loading: true, activeLanguage: LANGUAGES[0] }
// Each call copies mockRegion, so what the test assigns later is seen at the next render. Jest
// hoists this factory and lets it use an outer variable only because the name starts with `mock`.
jest.mock('@/lib/core/region/RegionProvider', () => ({ useRegion: () => ({ ...mockRegion }) }))

function Side() {
  return <Text>{useIsRightToLeft() ? 'from the right' : 'from the left'}</Text>
}

it('turns at once, and tells the phone for its next start', async () => {
  const force = jest.spyOn(I18nManager, 'forceRTL')
  await render(
    <WritingDirection>
      <Side />
    </WritingDirection>,
  )
  // What is stored is not known yet: the phone's memory must not be overwritten.
  expect(force).not.toHaveBeenCalled()

  const urdu = LANGUAGES.find((language) => language.code === 'ur')!
  for (const [activeLanguage, side] of [
    [urdu, 'from the right'],
    [LANGUAGES[0], 'from the left'],
  ] as const) {
    Object.assign(mockRegion, { loading: false, activeLanguage })
    await screen.rerender(
      <WritingDirection>
        <Side />
      </WritingDirection>,
    )
    expect(screen.getByText(side)).toBeOnTheScreen()
    expect(force).toHaveBeenLastCalledWith(activeLanguage.rtl)
  }
})
