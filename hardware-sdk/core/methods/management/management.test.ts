/*
 * Runs the management methods through a connected SDK against a simulated device, comparing both
 * the answer and the state the device is left in. The table of cases has one entry for each
 * method, and the tests after it cover what a single call can't show, such as forced updates and
 * counterfeits. Requests go through a replaceable send, which by default knows the local device
 * host and which a test may swap for fixed replies. The last test uses the method runner instead,
 * to see which messages are sent.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { createMemoryRequests } from '@platform/memory/requests'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { ReleaseConfig } from '@shared/types/firmwareRelease'
import { checkProof } from '@simulated-device/firmware/certificate'
import { createDeviceState, type DeviceState } from '@simulated-device/firmware/DeviceState'
import { models } from '@simulated-device/firmware/models'
import { createConnectedSdk } from '@simulated-device/testing/createConnectedSdk'
import { createMethodRunner } from '@simulated-device/testing/createMethodRunner'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { startDeviceHost, type RunningDeviceHost } from '../../../../device-host/startDeviceHost'
import type { deviceMethods, generalMethods } from '../index'
import { DeviceUploadResource } from './DeviceUploadResource'
import { DeviceRebootToBootloader } from './orders'
import { DeviceSettings } from './settings'

let folder: string
let host: RunningDeviceHost
/** Goes out for real, where a test doesn't answer. */
let send: (options: RequestOptions) => Promise<Reply>

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'management-'))
  // Port 0 lets the system pick a free one, so the address is known only from host.url.
  host = await startDeviceHost({ port: 0, stateDir: folder, pageDir: folder })
  // Wrapped in a function so that send is looked up at each request. Passing send itself would
  // hand over undefined here, and tests could no longer replace it.
  vi.spyOn(platform.requests, 'send').mockImplementation((options) => send(options))
})
// Undoes what the test before may have put into send.
beforeEach(() => {
  send = createMemoryRequests({ host: { origin: host.url, token: host.token } }).send
})
afterAll(async () => {
  vi.restoreAllMocks()
  // The host keeps its state in the folder, so it stops before the folder goes.
  await host.stop()
  await rm(folder, { recursive: true })
})

const reply = (body: object): Reply => ({
  status: 200,
  headers: {},
  url: '',
  body: bytesHelpers.utf8ToBytes(JSON.stringify(body)),
})
/**
 * Answers each request with this config, whatever its address.
 */
const publish = (config: ReleaseConfig) => {
  send = async () => reply(config)
}

async function start(state: Partial<DeviceState> = {}) {
  // No PIN unless a test sets one, as the given state is spread last.
  const device = createSimulatedDevice({ state: createDeviceState({ pin: undefined, ...state }) })
  // With fetchConfig the SDK asks for the release config, which send then answers.
  const { sdk } = await createConnectedSdk({ devices: [device], settings: { fetchConfig: true } })
  return { sdk, device, connectId: device.state.bluetoothId }
}

/**
 * What a case leaves out counts: no answer means that the payload must be undefined, and no after
 * means that the state isn't checked.
 */
type Case = {
  before?: Partial<DeviceState>
  params?: object
  answer?: unknown
  after?: Partial<DeviceState>
}

const { newest, older } = models.ulvo.builds
const success = { message: expect.any(String) }
/**
 * What the features of a device must contain when a case names no model or versions.
 */
const ulvo = { kelvra_device_type: 'ULVO', kelvra_firmware_version: '4.20.0' }
const upToDate = { status: 'valid', changelog: [], bootloaderMode: false }
/**
 * Compares the version alone, so latest(4, 20, 0) accepts any release whose version is [4, 20, 0].
 */
const latest = (...version: number[]) => ({ release: expect.objectContaining({ version }) })
const firmware = { ...upToDate, ...latest(4, 20, 0) }
/**
 * Lacks dataHex, which the case adds. The empty blurDataHex shows that hex of no length is
 * accepted.
 */
const picture = { resType: 'WallPaper', suffix: 'jpeg', thumbnailDataHex: 'ffd8', blurDataHex: '' }

/**
 * Keyed by the names of both groups of methods, so a method added to either without a case fails
 * the type check.
 */
const cases: Record<keyof typeof deviceMethods | keyof typeof generalMethods, Case> = {
  searchDevices: {
    before: { bluetoothId: 'A1', model: 'tarnel' },
    answer: [{ id: 'A1', connectId: 'A1', name: 'Tarnel (simulated)', deviceType: 'tarnel' }],
  },
  getFeatures: { before: { isInBootloader: true }, answer: { ...ulvo, bootloader_mode: true } },
  getKelvraFeatures: { answer: { ...ulvo, kelvra_boot_hash: expect.stringMatching(/^[\da-f]{64}$/) } },
  getPassphraseState: { answer: undefined },
  deviceSupportFeatures: {
    answer: {
      inputPinOnSoftware: { support: true },
      modifyHomescreen: { support: true },
      device: { deviceType: 'ulvo', mode: 'normal' },
    },
  },
  testInitializeDeviceDuration: { answer: expect.any(Number) },
  getLogs: { answer: expect.arrayContaining([expect.stringMatching(/^\[20.+Z\] DEBUG Core: call getLogs/)]) },

  checkFirmwareRelease: { answer: firmware },
  checkBLEFirmwareRelease: { answer: { ...upToDate, ...latest(2, 3, 5) } },
  // Always offered, also when it is there.
  checkBootloaderRelease: { answer: { ...latest(4, 20, 0), status: 'outdated', shouldUpdate: true } },
  checkBridgeRelease: { answer: { code: Code.BridgeNotInstalled } },
  checkBridgeStatus: { answer: false },
  checkAllFirmwareRelease: {
    before: { phrase: undefined },
    params: { checkBridgeRelease: true },
    answer: { firmware, bootloader: { status: 'outdated' }, ble: upToDate, features: ulvo },
  },
  checkFirmwareTypeAvailable: {
    params: { deviceType: 'tarnel', firmwareType: 'Universal' },
    answer: { version: [3, 20, 0], firmwareType: 'Universal' },
  },

  deviceReset: {
    before: { phrase: undefined },
    params: { strength: 128, label: 'Mine', u2fCounter: 0 },
    answer: success,
    after: { phrase: 'abandon … about', label: 'Mine', needsBackup: true, u2fCounter: expect.any(Number) },
  },
  deviceRecovery: {
    before: { phrase: undefined },
    params: { wordCount: 18, passphraseProtection: true },
    answer: success,
    after: { phrase: 'gravity … fog', hasPassphrases: true, needsBackup: false },
  },
  deviceBackup: { before: { needsBackup: true }, answer: success, after: { needsBackup: false } },
  deviceWipe: { answer: success, after: { phrase: undefined } },
  deviceSettings: {
    before: { hasPassphrases: true },
    params: { label: '', usePassphrase: false, autoLockDelayMs: 60_000 },
    answer: success,
    after: { label: '', hasPassphrases: false, autoLockDelayMs: 60_000 },
  },
  deviceUploadResource: {
    params: { ...picture, dataHex: 'ffd8ff', nftMetaData: '' },
    answer: success,
    after: { wallpaper: 'ffd8ff' },
  },
  deviceFullyUploadResource: { answer: undefined },
  deviceUpdateBootloader: {
    before: { versions: older },
    answer: { firmwareVersion: older.firmware, bleVersion: older.ble, bootloaderVersion: newest.boot },
    after: { versions: { ...older, boot: newest.boot } },
  },
  firmwareUpdateV2: {
    before: { versions: older },
    params: { updateType: 'ble', platform: 'android' },
    answer: { bleVersion: newest.ble },
    after: { versions: { ...older, ble: newest.ble } },
  },
  firmwareUpdateV3: {
    before: { versions: older },
    params: { firmwareVersion: [4, 20, 0] },
    answer: { firmwareVersion: newest.firmware },
    after: { versions: { ...older, firmware: newest.firmware } },
  },
  deviceChangePin: {
    before: { pin: '4711' },
    params: { remove: true },
    answer: success,
    after: { pin: undefined },
  },
  deviceFlags: { params: { flags: 4 }, answer: success, after: { flags: 4 } },
  deviceLock: { answer: success },
  deviceUnlock: { before: { pin: '4711' }, answer: { unlocked: true } },
  deviceCancel: { answer: success },
  deviceVerify: {
    params: { dataHex: '0xc0ffee' },
    answer: { cert: expect.any(String), signature: expect.any(String) },
  },
  deviceRebootToBootloader: { answer: success, after: { isInBootloader: true } },
  deviceRebootToBoardloader: { answer: success, after: { isInBootloader: true } },
  deviceUpdateReboot: { answer: success, after: { isInBootloader: true } },
  setU2FCounter: { params: { u2f_counter: 7 }, answer: success, after: { u2fCounter: 7 } },
  getNextU2FCounter: { before: { u2fCounter: 7 }, answer: { u2f_counter: 8 } },
}

it.each(Object.entries(cases))('%s', async (method, { before, params, answer, after = {} }) => {
  const { sdk, device, connectId } = await start(before)
  // A failed call doesn't throw here. It comes back with an error as its payload, which is how
  // checkBridgeRelease can expect a code.
  const { payload } = await sdk.call({ connectId, method, ...params })
  // Undefined and booleans are compared exactly. Anything else is wrapped in an object, since
  // toMatchObject takes only objects and some payloads are plain numbers; fields that a case
  // doesn't name are ignored.
  if (answer === undefined || typeof answer === 'boolean') expect(payload).toBe(answer)
  else expect({ payload }).toMatchObject({ payload: answer })
  // Tried again until it holds, as the state may change only after the answer has arrived.
  await vi.waitFor(() => expect(device.state).toMatchObject(after))
})

it('names the hidden wallet that is open', async () => {
  // Protection has to be on, since the method otherwise answers undefined whatever the device
  // says.
  const { sdk, connectId } = await start({ hasPassphrases: true })
  // The first address of the test network, by the published vectors.
  expect(await sdk.getPassphraseState(connectId, { useEmptyPassphrase: true })).toEqual({
    success: true,
    payload: 'mkpZhYtJu2r87Js3pDiWJDmPte2NRZ8bJV',
  })
})

it.each(['ulvo', 'tarnel'] as const)('proves an %s genuine, and no counterfeit', async (model) => {
  const data = 'instance_1766800000000_0123456789ab'
  const judge = async (state: Partial<DeviceState>) => {
    const { sdk, connectId } = await start({ model, ...state })
    // The method takes hex, while checkProof below is given the text that the hex spells.
    const proof = await sdk.deviceVerify(connectId, { dataHex: bytesHelpers.textToHex(data) })
    // Also narrows the type, so that the payload below is known to be a proof.
    if (!proof.success) throw new Error(proof.payload.error)
    const { cert, signature } = proof.payload
    // Judges one proof against the signed text and against another one. A signature that didn't
    // depend on the challenge would give the same verdict twice.
    return [data, 'another'].map((text) => checkProof({ deviceType: model, data: text, cert, signature }))
  }
  // The genuine device passes only for the text it signed, the counterfeit for neither.
  expect(await judge({})).toEqual([true, false])
  expect(await judge({ isCounterfeit: true })).toEqual([false, false])
})

it('lets a device that must be updated do nothing else', async () => {
  // Both versions are above the device's own, but only the firmware is marked as required. That is
  // why one status is 'required' and the other 'outdated'.
  publish({
    ulvo: { ble: [{ version: [9, 0, 0] }], 'firmware-v7': [{ version: [9, 0, 0], required: true }] },
  })
  const { sdk, device, connectId } = await start()
  expect(await sdk.checkAllFirmwareRelease(connectId)).toMatchObject({
    payload: { firmware: { status: 'required' }, ble: { status: 'outdated' } },
  })
  expect(await sdk.deviceWipe(connectId)).toMatchObject({ payload: { code: Code.NewFirmwareForceUpdate } })
  // The refusal comes before the device has shown anything to its user.
  expect(device.shown).toEqual([])
  // The way to the update has to stay open, or the device could never leave this state.
  expect(await sdk.deviceUpdateReboot(connectId)).toMatchObject({ success: true })
})

it('offers a newer bridge with the firmware that needs it', async () => {
  const config: ReleaseConfig = { ulvo: { 'firmware-v7': [{ version: [9, 0, 0] }] } }
  // An old bridge and one that tells no version both call for an update, and a newer one doesn't.
  // JSON drops undefined fields, so the second case is answered with an empty object.
  for (const [version, shouldUpdate] of [
    ['1.0.0', true],
    [undefined, true],
    ['99.0.0', false],
  ]) {
    // Requests to port 21320 get the bridge's reply, all others the config. It is set before the
    // SDK starts, so that nothing fetched on the way meets the reply of the round before.
    send = async ({ url }) => reply(url.includes(':21320') ? { version } : config)
    const { sdk, connectId } = await start()
    expect(await sdk.checkAllFirmwareRelease(connectId, { checkBridgeRelease: true })).toMatchObject({
      payload: { bridge: { shouldUpdate } },
    })
  }
})

it('tells a device that waits in its bootloader from the one that was expected', async () => {
  // The same state as in the getFeatures case above, where the features are returned. Only the
  // parameter makes it an error.
  const { sdk, connectId } = await start({ isInBootloader: true })
  expect(await sdk.getFeatures(connectId, { detectBootloaderDevice: true })).toMatchObject({
    payload: { code: Code.DeviceDetectInBootloaderMode },
  })
})

it('finds each device once, also one without a name', async () => {
  const { sdk } = await createConnectedSdk({
    devices: [],
    change: (bluetooth) => ({
      ...bluetooth,
      // Reports two spellings of one id, both without a name. The rest of the simulated Bluetooth
      // stays as it was.
      scan: async ({ onFound }) => ['aB', 'Ab'].forEach((id) => onFound({ id, name: undefined })),
    }),
  })
  // A list must match in length too, so a second entry for "Ab" would fail. Without a name the
  // type is 'unknown'.
  expect(await sdk.searchDevices()).toMatchObject({
    payload: [{ connectId: 'aB', deviceType: 'unknown' }],
  })
})

// The last column says whether the call succeeds. On the same old ZELK, turning passphrases off
// works and turning them on doesn't, so the answer depends on the parameters as well as on the
// model.
it.each([
  ['ZELK', DeviceSettings, { usePassphrase: false }, true],
  ['ZELK', DeviceSettings, { usePassphrase: true }, false],
  ['ZELK', DeviceRebootToBootloader, {}, true],
  ['TARNEL1S', DeviceUploadResource, {}, false],
])('knows what an old %s can: %o %j', async (kelvra_device_type, Method, params, isAble) => {
  // Both messages are answered with success, so a refusal can't come from the simulated device.
  const succeed = async () => ({ type: 'Success', message: {} }) as const
  const { run, sent } = createMethodRunner({
    features: { kelvra_device_type, kelvra_firmware_version: '2.3.0' },
    handlers: { ApplySettings: succeed, RebootToBootloader: succeed },
  })
  // Turns the outcome into a boolean. Any rejection counts as not able, whatever its error.
  expect(
    await run(Method, params).then(
      () => true,
      () => false,
    ),
  ).toBe(isAble)
  // A refused call must not reach the device at all, and an allowed one takes a single message.
  expect(sent).toHaveLength(isAble ? 1 : 0)
})
