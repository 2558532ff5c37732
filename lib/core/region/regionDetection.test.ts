/*
 * Checks the region context's own detection, where a zone known by name decides first and the
 * offset from Greenwich decides otherwise. Both are mocked, so the result does not depend on the
 * machine that runs the test.
 */
import { detectRegionFromTimezone, regionFromUtcOffset } from '@/lib/core/region/regionDetection'

afterEach(() => jest.restoreAllMocks())

function deviceIn(zone: string | undefined, offsetHours: number) {
  jest
    .spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions')
    .mockReturnValue({ timeZone: zone } as Intl.ResolvedDateTimeFormatOptions)
  // getTimezoneOffset counts minutes and is negative east of Greenwich: 5.5 hours ahead becomes
  // -330.
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-60 * offsetHours)
}

it.each([
  [-10, 'pacific'],
  [-9.5, 'latinAmerica'],
  [-6, 'latinAmerica'],
  [-5, 'caribbean'],
  [-4, 'caribbean'],
  [-3.5, 'latinAmerica'],
  [-2, 'latinAmerica'],
  [1, 'westAfrica'],
  [3.5, 'mena'],
  [4, 'mena'],
  [5.75, 'southAsia'],
  [6, 'southAsia'],
  [9, 'southeastAsia'],
  [9.5, 'pacific'],
])('%d hours from Greenwich suggest %s', (offsetHours, region) => {
  expect(regionFromUtcOffset(offsetHours)).toBe(region)
})

// By offset alone -5 would be `caribbean`, so Panama's result shows that the name won. Paris has
// no region by name and changes from `westAfrica` to `mena` as its offset goes from 1 to 2.
it.each([
  ['America/Panama', -5, 'latinAmerica'],
  ['Africa/Nairobi', 3, 'eastAfrica'],
  ['Europe/Paris', 1, 'westAfrica'],
  ['Europe/Paris', 2, 'mena'],
  [undefined, 5.5, 'southAsia'],
])('a device in %s at %d hours belongs to %s', (zone, offsetHours, region) => {
  deviceIn(zone, offsetHours)
  expect(detectRegionFromTimezone()).toBe(region)
})

it('suggests nothing when the device cannot read its zone', () => {
  jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new RangeError('no zone data')
  })
  expect(detectRegionFromTimezone()).toBeNull()
})
