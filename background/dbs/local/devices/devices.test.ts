/*
 * Checks how devices are found, how reported features reach the right record, and how home screens
 * are kept apart. Every test builds its own database with two devices: 'known' has a uuid and
 * connect ids, while 'old' has its serial number only inside the features text.
 */
import { expect, test } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import type { DBDevice } from '@shared/types/dbDevice'

/**
 * The defaults are mostly empty texts, so each test names only the fields that matter to it.
 */
const createDevice = (fields: Partial<DBDevice> & { id: string }): DBDevice => ({
  name: '',
  connectId: '',
  uuid: '',
  deviceId: '',
  deviceType: '',
  settingsRaw: '',
  features: '',
  createdAt: 1,
  updatedAt: 1,
  ...fields,
})

async function createDbWithDevices() {
  const { localDb } = createTestBackground().backgroundApi
  for (const device of [
    createDevice({ id: 'known', deviceId: 'raw', uuid: 'serial', connectId: 'c', bleConnectId: 'ble' }),
    createDevice({ id: 'old', deviceId: 'old raw', features: '{"kelvra_serial_no":"old serial"}' }),
  ]) {
    await localDb.addDbDevice({ device })
  }
  return localDb
}

test('a device is found by what is known of it', async () => {
  const localDb = await createDbWithDevices()
  const query = async (args: Parameters<typeof localDb.getDeviceByQuery>[0]) =>
    (await localDb.getDeviceByQuery(args))?.id
  expect(await query({ connectId: 'ble' })).toBe('known')
  // Both criteria must hold for one device: 'ble' belongs to 'known' but 'old raw' to 'old'.
  expect(await query({ connectId: 'ble', featuresDeviceId: 'old raw' })).toBeUndefined()
  // 'old' has an empty uuid, so its serial number is taken from the stored features.
  expect(await query({ features: { kelvra_serial_no: 'old serial' } })).toBe('old')
  expect(await query({ features: {} })).toBeUndefined()
  expect(await query({})).toBeUndefined()

  const find = async (rawDeviceId: string, uuid: string) =>
    (await localDb.getExistingDevice({ rawDeviceId, uuid, getFirstEvmAddressFn: async () => '0xab' }))?.id
  // No uuid is stored with 'old', so 'any' can't contradict it; the raw id is enough.
  expect(await find('old raw', 'any')).toBe('old')
  expect(await find('raw', 'another')).toBeUndefined()
  // 'known' shares the uuid, but no hardware wallet is stored that could prove it is the same
  // device.
  expect(await find('new raw', 'serial')).toBeUndefined()
})

test('features are kept with the device that they are of', async () => {
  const localDb = await createDbWithDevices()
  await localDb.updateDevice({ features: { kelvra_serial_no: 'serial', label: 'One', fw_vendor: 'x' } })
  // No stored device has this serial number; the call passes without an error.
  await localDb.updateDevice({ features: { kelvra_serial_no: 'stranger' } })
  await localDb.addDbDevice({ device: createDevice({ id: 'reset', deviceId: 'new raw', uuid: 'serial' }) })
  const ofReset = { kelvra_serial_no: 'serial', device_id: 'new raw' }
  await localDb.updateDevice({ features: ofReset })
  // Two records now share the uuid 'serial'; device_id decides, and the label 'One' stays with
  // 'known'.
  expect((await localDb.getDevice('reset')).featuresInfo).toEqual(ofReset)

  const dbDeviceId = 'known'
  // Three merges at once: each must build on what the others wrote.
  await Promise.all([
    localDb.updateDeviceFeaturesLabel({ dbDeviceId, label: 'Two' }),
    localDb.updateDeviceFeaturesPassphraseProtection({ dbDeviceId, passphraseProtection: true }),
    localDb.updateDeviceVersionInfo({
      dbDeviceId,
      versionCacheInfo: { kelvra_firmware_version: '4.1.0' },
      bitcoinOnlyFlag: { fw_vendor: undefined },
    }),
  ])
  const device = await localDb.getDevice('known')
  expect(device.featuresInfo).toEqual({
    kelvra_serial_no: 'serial',
    label: 'Two',
    passphrase_protection: true,
    kelvra_firmware_version: '4.1.0',
  })
  // While it is locked, it says nothing of passphrases.
  await localDb.updateDevice({ features: { kelvra_serial_no: 'serial', unlocked: false } })
  expect((await localDb.getDevice('known')).featuresInfo?.passphrase_protection).toBe(true)

  // Each result replaces the one before: the version, then an empty text, then undefined.
  for (const [verifyResult, version] of [
    ['official', '4.1.0'],
    ['unofficial', ''],
    ['unknown', undefined],
  ] as const) {
    await localDb.updateFirmwareVerified({ device, verifyResult })
    expect((await localDb.getDevice('known')).verifiedAtVersion).toBe(version)
  }
})

test('home screens belong to one device each', async () => {
  const localDb = await createDbWithDevices()
  const add = (deviceId: string, name: string) =>
    localDb.addHardwareHomeScreen({ homeScreen: { deviceId, name, imgBase64: '' } })
  const { id } = await add('ab', 'one')
  await add('abc', 'one')
  await expect(add('ab', 'one')).rejects.toMatchObject({ code: 'duplicateId' })
  // 'abc' begins with 'ab', so a search by id prefix alone could bring in its picture too.
  expect(await localDb.getHardwareHomeScreen({ deviceId: 'ab' })).toMatchObject([{ id: 'ab--one' }])
  await localDb.deleteHardwareHomeScreen({ homeScreenId: id })
  await localDb.deleteHardwareHomeScreen({ homeScreenId: id })
  expect(await localDb.getHardwareHomeScreen({ deviceId: 'ab' })).toEqual([])
})
