/*
 * Checks which address the picture shows while cache answers come late, come empty or name a file
 * that is gone. The cache is mocked so that nothing is resolved beforehand, and each answer waits
 * until the test gives it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'

import { getCachedUriDeduped } from '@/lib/ui/cachedImage'
import { CachedImage } from '@/lib/ui/CachedImage'

jest.mock('@/lib/ui/cachedImage', () => ({
  getResolvedUri: () => undefined,
  getCachedUriDeduped: jest.fn(),
}))

/**
 * Keeps the resolver of each request by address, so a test can answer them in any order.
 */
const answers = new Map<string, (file: string | null) => void>()
jest
  .mocked(getCachedUriDeduped)
  .mockImplementation((address) => new Promise((resolve) => answers.set(address, resolve)))

const logo = (address: string) => (
  <CachedImage testID="logo" source={{ uri: address }} fallback={<Text>No logo</Text>} />
)
const shown = () => JSON.stringify(screen.getByTestId('logo').props)

it('never shows an earlier picture, or its failure, in the place of a newer one', async () => {
  await render(logo('https://x.y/old.png'))
  expect(shown()).toContain('https://x.y/old.png')

  await screen.rerender(logo('https://x.y/new.png'))
  // The old picture's failure arrives after the change. Had it reached the new one, the fallback
  // would stand there instead.
  await act(async () => answers.get('https://x.y/old.png')!(null))
  expect(shown()).toContain('https://x.y/new.png')

  await act(async () => answers.get('https://x.y/new.png')!('file:///new.png'))
  expect(shown()).toContain('file:///new.png')
})

it('asks the network again when the phone has cleared its cache, then gives up', async () => {
  await render(logo('https://x.y/old.png'))
  await act(async () => answers.get('https://x.y/old.png')!('file:///gone.png'))
  // The first error is the file's and leads back to the network address; the second is that
  // address's own, and leaves only the fallback.
  await fireEvent(screen.getByTestId('logo'), 'error')
  expect(shown()).toContain('https://x.y/old.png')
  await fireEvent(screen.getByTestId('logo'), 'error')
  expect(screen.getByText('No logo')).toBeTruthy()
})
