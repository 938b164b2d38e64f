/*
 * Runs the wallet check against a simulated device whose recovery phrase has no backup yet, then
 * backs it up and checks again. The second result passes only if the check reads the device's
 * state anew.
 */
import { expect, test } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { deviceChecks, runCheck } from './deviceChecks'

test('a phrase that was never written down is told before the wallet is used', async () => {
  const device = createSimulatedDevice({ state: createDeviceState({ needsBackup: true }) })
  const { backgroundApi, sdk } = await createHardwareTestSet([device])
  // The checks call the services through backgroundApiProxy, so its loader is replaced by that of
  // the test set, which knows the simulated device.
  backgroundApiProxy.backgroundApi.serviceHardware.sdkLoader = backgroundApi.serviceHardware.sdkLoader
  const { bluetoothId: connectId } = device.state
  // Index 2 is the wallet check, so this depends on the order of deviceChecks.
  const check = () => runCheck(deviceChecks[2], { connectId, deviceType: 'ulvo', name: 'Ulvo' })
  expect(await check()).toMatchObject({
    status: 'warning',
    message: expect.stringContaining('isn’t written down'),
    ways: ['goOn', 'checkAgain'],
  })
  await sdk.deviceBackup(connectId)
  expect(await check()).toMatchObject({ status: 'passed' })
})
