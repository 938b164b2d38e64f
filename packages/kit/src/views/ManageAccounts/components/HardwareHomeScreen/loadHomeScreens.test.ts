/*
 * Feeds loadEditions an offer that brings its own screen data, and checks that this data isn't
 * passed on.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import { loadEditions } from './loadHomeScreens'

// The first type loses the offered resType and nameHex too, while the second keeps both.
it.each([
  ['tarnel', { resType: 'custom' }],
  ['havra', { resType: 'system', nameHex: 'aa' }],
])('gives a %s no other picture than the one that is shown', async (deviceType, expected) => {
  const uri = 'https://a.test/b.png'
  const offered = { id: 'a', url: uri, resType: 'system', screenHex: 'ff', nameHex: 'aa' }
  const answers: Record<string, unknown> = {
    'serviceHardware.getDeviceFacts': { deviceType },
    'serviceHardware.fetchHardwareHomeScreen': [offered],
  }
  // Answers the background calls by their full name. A name that isn't listed gets undefined.
  const calls = vi
    .spyOn(backgroundApiProxy, 'callBackground')
    .mockImplementation(async (name) => answers[name])
  onTestFinished(() => calls.mockRestore())
  // Even empty features count as present. Without them loadEditions would return an empty list
  // before asking anything.
  const device = { featuresInfo: {} } as RefilledDevice
  expect(await loadEditions(device)).toEqual([{ id: 'a', name: 'a', uri, ...expected }])
})
