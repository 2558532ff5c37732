/*
 * Drives the screen together with its real hook, while the model manager is mocked. A download
 * does nothing by itself here: when the hook asks for one, the mock keeps the progress callback
 * and the two ends of the promise, and the test then reports, breaks or completes it by hand. So
 * `report` and `download` can be used only once the screen has asked for a download.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { router } from 'expo-router'

import GemmaDownloadScreen from '@/lib/ai/model/GemmaDownloadScreen'
import * as manager from '@/lib/ai/model/modelManager'
import { RegionProvider } from '@/lib/core/region/RegionProvider'

jest.mock('@/lib/ai/model/modelManager')
jest.mock('@/lib/core/secureStore', () => ({ getItemAsync: async () => null }))
jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }))
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)

const model = jest.mocked(manager)
let download: { resolve: (path: string) => void; reject: (error: Error) => void }
let report: (fraction: number) => void

async function open() {
  await render(<GemmaDownloadScreen />, { wrapper: RegionProvider })
  await act(async () => {})
  await act(() => new Promise<void>((resolve) => requestAnimationFrame(() => resolve())))
}
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }))

beforeEach(async () => {
  jest.clearAllMocks()
  await AsyncStorage.clear()
  model.detectRecommendedVariant.mockResolvedValue('E4B')
  // `clearAllMocks` forgets calls but keeps return values, so what one test changes has to be set
  // back here.
  model.isModelDownloading.mockReturnValue(false)
  model.downloadModel.mockImplementation((_variant, onProgress) => {
    report = onProgress
    return new Promise((resolve, reject) => (download = { resolve, reject }))
  })
})

it('goes from the offer through a broken download to a model that is ready', async () => {
  await open()
  await press('Download Now, ~3.7GB')
  // 0.436 is rounded to 44%, and the 3_654_467_584 bytes of E4B to 3.7GB.
  await act(async () => report(0.436))
  expect(screen.getByText('44% of 3.7GB')).toBeOnTheScreen()

  await act(async () => download.reject(new Error('Download failed: no room')))
  expect(screen.getByText('Download failed: no room')).toBeOnTheScreen()
  await press('Resume Download')
  await act(async () => download.resolve('file:///model'))
  expect(screen.getByText('Dava Zir is Ready')).toBeOnTheScreen()
})

it('stops the download on "Cancel" and says nothing of a failure', async () => {
  await open()
  await press(/^Download Now/)
  await press('Cancel')
  expect(model.stopModelDownload).toHaveBeenCalled()
  // The hook no longer follows the download by the time it fails, so the offer stays and no error
  // page comes.
  await act(async () => download.reject(new Error('Stopped')))
  expect(screen.getByRole('button', { name: /^Download Now/ })).toBeOnTheScreen()
})

it('shows the download that went on while the person was elsewhere', async () => {
  model.isModelDownloading.mockReturnValue(true)
  await open()
  expect(screen.getByText('Downloading Dava Zir')).toBeOnTheScreen()
})

it.each(['@kesro/gemma-skip', '@kesro/gemma-downloaded'])('goes home with %s set', async (item) => {
  // Both marks count by being there, whatever they hold. The hook leaves without ending its check,
  // so the page has no button yet.
  await AsyncStorage.setItem(item, 'file:///model')
  await open()
  expect(router.replace).toHaveBeenCalledWith('/(tabs)/home')
  expect(screen.queryByRole('button')).toBeNull()
})

it('asks a phone that can run no model for nothing', async () => {
  model.detectRecommendedVariant.mockResolvedValue('none')
  await open()
  await press('Continue')
  expect(router.replace).toHaveBeenCalledWith('/(tabs)/home')
  // Leaving this way stores no mark, unlike the choice of the cloud version.
  expect(await AsyncStorage.getAllKeys()).toEqual([])
})
