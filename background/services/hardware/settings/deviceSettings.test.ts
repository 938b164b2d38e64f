/*
 * Runs the settings calls of the hardware service against a simulated device and a local database,
 * and compares both afterwards. Each test builds its own set through `start`, so no device or
 * stored setting carries over from one test to the next.
 */
import { expect, it, vi } from 'vitest'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import type { ModelName } from '@simulated-device/firmware/models'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'

/**
 * Creates the device first, then the services around it, then a wallet whose stored ids come from
 * the device's state. Without the matching `connectId`, calls that begin at the wallet wouldn't
 * reach the simulated device. A 'tarnel' starts without a PIN; for other models the spread of
 * `false` adds nothing.
 */
async function start(model: ModelName = 'ulvo') {
  const device = createSimulatedDevice({
    state: createDeviceState({ model, ...(model === 'tarnel' && { pin: undefined }) }),
  })
  const { bluetoothId: connectId, deviceId, serialNumber } = device.state
  const { backgroundApi, sdk } = await createHardwareTestSet([device])
  const { localDb, serviceHardware } = backgroundApi
  const { wallet } = await localDb.createHwWallet({
    device: { connectId, name: 'Mine', deviceType: model },
    features: { device_id: deviceId, kelvra_serial_no: serialNumber },
  })
  const dbDeviceId = wallet.associatedDevice ?? ''
  return {
    device,
    sdk,
    serviceHardware,
    walletId: wallet.id,
    dbDeviceId,
    // A function rather than a value, so that each check reads the record as it is after the
    // latest change.
    getStored: () => localDb.getDevice(dbDeviceId),
  }
}

it('changes a device, and what is stored of it with it', async () => {
  const { device, serviceHardware, walletId, getStored } = await start()
  await serviceHardware.setDeviceLabel({ walletId, label: 'Savings' })
  expect(await serviceHardware.getDeviceLabel({ walletId })).toBe('Savings')
  await serviceHardware.setPassphraseEnabled({ walletId, passphraseEnabled: true })
  expect(device.state.hasPassphrases).toBe(true)
  expect((await getStored()).featuresInfo).toMatchObject({ label: 'Savings', passphrase_protection: true })
  expect(await serviceHardware.getDeviceAdvanceSettings({ walletId })).toEqual({
    passphraseEnabled: true,
    inputPinOnSoftware: false,
    inputPinOnSoftwareSupport: true,
  })
  // With `true` as second argument the PIN is removed, not replaced, as the next check shows.
  await serviceHardware.changePin(device.state.bluetoothId, true)
  expect(device.state.pin).toBeUndefined()
  // No wallet is given here, so the lookup goes by `connectId` alone, and an unknown one has to be
  // refused.
  await expect(
    serviceHardware.setPassphraseEnabled({ connectId: 'another', passphraseEnabled: true }),
  ).rejects.toThrow('Device not found')
})

it('lets a PIN be typed in the app only where the firmware takes it', async () => {
  const { sdk, serviceHardware, walletId, getStored } = await start('tarnel')
  // Each `answer` below serves a single call, so the support a firmware reports can change within
  // the test.
  const support = vi.spyOn(sdk, 'deviceSupportFeatures')
  const answer = (inputPinOnSoftware: { support: boolean; require?: string }) =>
    support.mockResolvedValueOnce({
      success: true,
      payload: { inputPinOnSoftware, modifyHomescreen: { support: true }, device: null },
    })
  const set = (inputPinOnSoftware: boolean) =>
    serviceHardware.setInputPinOnSoftware({ walletId, inputPinOnSoftware })
  // Switching off needs no support from the firmware, so the SDK isn't asked.
  await set(false)
  expect(support).not.toHaveBeenCalled()

  answer({ support: false, require: '2.1.0' })
  await expect(set(true)).rejects.toMatchObject({ info: { version: '2.1.0' } })
  // Although `true` was asked for, the refusal is stored as `false` in both fields before the
  // error is thrown.
  const refused = { inputPinOnSoftware: false, inputPinOnSoftwareSupport: false }
  expect((await getStored()).settings).toEqual(refused)

  answer({ support: true })
  await set(true)
  await set(false)
  await set(true)
  // One call for the refusal and one for the first `set(true)` after it. The last `set(true)`
  // finds support already stored and asks nothing.
  expect(support).toHaveBeenCalledTimes(2)
  expect((await getStored()).settings).toEqual({ inputPinOnSoftware: true, inputPinOnSoftwareSupport: true })
})

it('sends pictures to a screen in colour, and sets them on a black-and-white one', async () => {
  const ulvo = await start()
  const photo = { resType: 'custom', screenHex: 'ffd8', thumbnailHex: 'ffd8' }
  await ulvo.serviceHardware.setDeviceHomeScreen({ dbDeviceId: ulvo.dbDeviceId, screenItem: photo })
  expect(ulvo.device.state.wallpaper).toBe('ffd8')
  // The first item would be sent but lacks its thumbnail; the second would be a setting but has
  // neither a picture nor a name.
  for (const [screenItem, message] of [
    [{ ...photo, thumbnailHex: undefined }, 'thumbnailHex not defined'],
    [{ resType: 'system' }, 'Invalid home screen hex'],
  ] as const) {
    const setting = ulvo.serviceHardware.setDeviceHomeScreen({ dbDeviceId: ulvo.dbDeviceId, screenItem })
    await expect(setting).rejects.toThrow(message)
  }

  const tarnel = await start('tarnel')
  // 1024 bytes, written as 2048 hexadecimal digits. No thumbnail goes with it, since this model
  // takes even a custom picture as a setting.
  const screenHex = '0f'.repeat(1024)
  const answer = await tarnel.serviceHardware.setDeviceHomeScreen({
    dbDeviceId: tarnel.dbDeviceId,
    screenItem: { resType: 'custom', screenHex },
  })
  expect(answer.applyScreen).toBe(true)
  expect(tarnel.device.state.wallpaper).toBe(screenHex)
})
