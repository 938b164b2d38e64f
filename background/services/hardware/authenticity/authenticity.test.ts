/*
 * Runs the authenticity check from end to end against a simulated device, a local database and
 * server answers that are given here. The start helper wires these together, stores the device and
 * hands out functions that ask or read back. The tests then vary whether the certificate is
 * genuine, which builds are published and whether the server answers. They look at the verdict and
 * also at the version kept in the device's record, since a refusal and a failure have to leave
 * different traces there.
 */
import { expect, it } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { EHardwareVerifyCode } from '@shared/endpoints/EHardwareVerifyCode'
import { KelvraServerApiError } from '@shared/errors'
import type { PublishedBuild } from '@shared/types/deviceAuthenticity'
import { checkProof } from '@simulated-device/firmware/certificate'
import { describeBuild } from '@simulated-device/firmware/describeBuild'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { models, type ModelName } from '@simulated-device/firmware/models'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'

/**
 * Matches the newest builds of the simulated device, so that a comparison succeeds unless a test
 * changes something. The system build has to stay first, because a later test cuts it off by its
 * position.
 */
const publish = (model: ModelName): PublishedBuild[] => {
  const { firmware, ble, boot } = models[model].builds.newest
  const describe = (part: 'firmware' | 'ble' | 'boot', version: string) => {
    const { hash, buildId } = describeBuild(model, part, version)
    return { version, checksum: hash, commitId: buildId }
  }
  return [
    { type: 'system', ...describe('firmware', firmware), releaseUrl: 'https://maker.test/1' },
    { type: 'bluetooth', ...describe('ble', ble) },
    { type: 'bootloader', ...describe('boot', boot) },
  ]
}

/** A device that is stored, before a server that judges it and publishes these builds. */
async function start({
  model = 'ulvo',
  isCounterfeit,
  builds = publish(model),
}: {
  model?: ModelName
  isCounterfeit?: boolean
  /** Null where nobody tells them. */
  builds?: PublishedBuild[] | null
} = {}) {
  const device = createSimulatedDevice({ state: createDeviceState({ model, isCounterfeit }) })
  const { bluetoothId: connectId, deviceId, serialNumber } = device.state
  const { backgroundApi } = await createHardwareTestSet([device])
  const { localDb, serviceHardware } = backgroundApi
  const calls = answerServerCalls(backgroundApi, {
    verifyHardware: (proof) => {
      // What is returned doesn't matter: judge takes a call that doesn't throw as genuine.
      if (checkProof(proof)) return {}
      throw new KelvraServerApiError({ code: EHardwareVerifyCode.NotGenuine, message: 'Not ours' })
    },
    fetchFirmwareDetail: () => {
      // An empty list would pass here and mean that nothing is published, which leaves the
      // certificate to decide. Null has to fail instead.
      if (builds) return { firmwares: builds }
      throw new KelvraServerApiError({ code: 500, message: 'Down' })
    },
  })
  // Stored before anything is asked, because firmwareAuthenticate keeps its verdict only for a
  // device with an id.
  const { wallet } = await localDb.createHwWallet({
    device: { connectId, name: '', deviceType: model },
    features: { device_id: deviceId, kelvra_serial_no: serialNumber },
  })
  const id = wallet.associatedDevice ?? ''
  return {
    authenticate: () =>
      serviceHardware.firmwareAuthenticate({ device: { id, connectId, deviceType: model } }),
    getVerifiedVersion: async () => (await localDb.getDevice(id)).verifiedAtVersion,
    isUnknown: () => serviceHardware.shouldAuthenticateFirmware({ device: { deviceId } }),
    calls,
    serialNumber,
  }
}

it.each(['ulvo', 'tarnel'] as const)('knows a genuine %s, and remembers it', async (model) => {
  const { authenticate, getVerifiedVersion, isUnknown, serialNumber } = await start({ model })
  expect(await isUnknown()).toBe(true)
  const { verified, versionCompareResult } = await authenticate()
  expect(verified).toBe(true)
  expect(versionCompareResult).toMatchObject({
    certificate: { isMatch: true, format: serialNumber },
    firmware: { isMatch: true, releaseUrl: 'https://maker.test/1' },
  })
  expect(await getVerifiedVersion()).toBe(models[model].builds.newest.firmware)
  // The stored version is what turns this from true to false.
  expect(await isUnknown()).toBe(false)
})

it('believes no counterfeit, whatever it reports of its firmware', async () => {
  const { authenticate, getVerifiedVersion, isUnknown } = await start({ isCounterfeit: true })
  expect(await authenticate()).toMatchObject({ verified: false, result: { message: 'Not ours' } })
  // A refusal is stored, unlike a failure, yet the device still counts as unknown afterwards.
  expect(await getVerifiedVersion()).toBe('')
  expect(await isUnknown()).toBe(true)
})

it('believes no genuine device with other firmware, and judges each part by itself', async () => {
  // Its version stays as it is, so that the three builds still count as whole and the comparison
  // really runs. Only the system part may then fail.
  const builds = publish('ulvo').map((build) =>
    build.type === 'system' ? { ...build, checksum: '' } : build,
  )
  const { authenticate, getVerifiedVersion } = await start({ builds })
  expect(await authenticate()).toMatchObject({
    verified: false,
    versionCompareResult: { firmware: { isMatch: false, format: '-' }, bootloader: { isMatch: true } },
  })
  expect(await getVerifiedVersion()).toBe('')
})

it('goes by the certificate alone where the builds aren’t all published', async () => {
  const builds = publish('ulvo')
  // First two builds instead of three, then three of which one has a version that the device
  // doesn't run. Either way there is nothing to compare.
  for (const incomplete of [
    builds.slice(1),
    builds.map((build) => (build.type === 'bootloader' ? { ...build, version: '9.9.9' } : build)),
  ]) {
    const { authenticate } = await start({ builds: incomplete })
    expect(await authenticate()).toMatchObject({ verified: true, versionCompareResult: undefined })
  }
})

it('fails when nobody can judge, and leaves open what the device is', async () => {
  const { authenticate, getVerifiedVersion, calls } = await start()
  // From here on the server fails with a code other than NotGenuine, which judge passes on instead
  // of taking it for a verdict.
  calls.mockRejectedValue(new KelvraServerApiError({ code: 500, message: 'Down' }))
  await expect(authenticate()).rejects.toThrow('Down')
  // The error leaves firmwareAuthenticate before it reaches the storing step. A stored refusal
  // would blame a device that nobody has judged.
  expect(await getVerifiedVersion()).toBeUndefined()

  // Genuine devices may run somebody else's firmware.
  const withoutBuilds = await start({ builds: null })
  // The certificate passes here, and the question for the builds fails afterwards. That must not
  // fall back to the certificate alone.
  await expect(withoutBuilds.authenticate()).rejects.toThrow('Down')
  expect(await withoutBuilds.getVerifiedVersion()).toBeUndefined()
})
