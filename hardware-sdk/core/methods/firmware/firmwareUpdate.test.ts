/*
 * Runs the update methods through the whole SDK against a simulated device, with the requests
 * answered from the simulated releases. start() sets up such a pair and collects the progress and
 * the tips that the SDK posts. Some tests spoil or swap the images on their way and then check
 * that the device was left alone; others lose the connection, drop data or keep the device away
 * amid an update.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { restartLimits } from '@shared/hardware/restartPauses'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createImage, writeArchive } from '@simulated-device/firmware/createImage'
import { createDeviceState, type DeviceState } from '@simulated-device/firmware/DeviceState'
import { models } from '@simulated-device/firmware/models'
import { createConnectedSdk } from '@simulated-device/testing/createConnectedSdk'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { releaseImages, releases } from '../../../../device-host/services/hardware/releases'
import { readFirmwareImage, writeFirmwareImage } from '../../../protocol/firmwareImage'
import { UI_EVENT } from '../../definitions/events'
import { readArchive } from './readArchive'

const { newest: newestUlvo, older: olderUlvo } = models.ulvo.builds
/**
 * Missing numbers become 0: "5.1" gives [5, 1, 0].
 */
const toNumbers = (version: string): [number, number, number] => {
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number)
  return [major, minor, patch]
}

// The spies sit on objects that outlive a test, such as platform.requests, so they are taken off
// after each one.
afterEach(() => void vi.restoreAllMocks())

/** A device before its maker's releases, which may arrive damaged. */
async function start(state: Partial<DeviceState> = {}, spoil = (body: Uint8Array) => body) {
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    // The path alone decides, so it doesn't matter which host the release data names.
    const path = new URL(url, 'http://host').pathname
    const image = releaseImages.get(path)
    // Any path that belongs to no image gets the release data. That one isn't spoiled, so a
    // refusal comes from the image.
    const body = image ? spoil(image()) : new TextEncoder().encode(JSON.stringify(releases))
    return { status: 200, headers: {}, url, body }
  })
  // Starts on the older versions, so that an update shows in the state. The caller's state goes
  // last and can replace any of it.
  const device = createSimulatedDevice({
    state: createDeviceState({ pin: undefined, versions: olderUlvo, ...state }),
  })
  const links = await createConnectedSdk({ devices: [device], settings: { fetchConfig: true } })
  const progress: number[] = []
  const tips: string[] = []
  links.sdk.on(UI_EVENT, ({ payload }) => {
    // Tested against undefined, because a progress of 0 counts, too.
    if (payload?.progress !== undefined) progress.push(payload.progress)
    if (payload?.data) tips.push(payload.data.message)
  })
  return { ...links, device, progress, tips, connectId: device.state.bluetoothId }
}

const all = {
  firmwareVersion: toNumbers(newestUlvo.firmware),
  bleVersion: toNumbers(newestUlvo.ble),
  bootloaderVersion: toNumbers(newestUlvo.boot),
}

it('updates all of an Ulvo in one go, with the connection lost and half a piece taken amid it', async () => {
  const { sdk, device, connectId, progress, tips } = await start()
  // Taken before the spy replaces the method; otherwise the replacement would call itself without
  // end.
  const answer = device.answer.bind(device)
  // Counts write messages over all files, repeated ones included.
  let pieces = 0
  vi.spyOn(device, 'answer').mockImplementation((message) => {
    if (message.type !== 'EmmcFileWrite') return answer(message)
    pieces += 1
    const { file, ...others } = message.message
    // The device takes no more than the first 1000 bytes of this piece. The update can succeed
    // only if the rest is sent again.
    if (pieces === 7) {
      const half = { ...file, data: file?.data?.slice(0, 1000) }
      return answer({ type: 'EmmcFileWrite', message: { ...others, file: half } })
    }
    const reply = answer(message)
    // The piece is there, but nobody hears of it.
    if (pieces === 4) device.restarts.emit()
    return reply
  })
  expect(await sdk.firmwareUpdateV3(connectId, all)).toEqual({
    success: true,
    payload: {
      firmwareVersion: newestUlvo.firmware,
      bleVersion: newestUlvo.ble,
      bootloaderVersion: newestUlvo.boot,
      firmwareType: EFirmwareType.Universal,
    },
  })
  expect(device.state).toMatchObject({
    versions: newestUlvo,
    phrase: 'abandon … about',
    isInBootloader: false,
  })
  // Equal to its sorted copy means that the progress doesn't fall at any point, not even when a
  // piece is repeated.
  expect(progress).toEqual([...progress].sort((a, b) => a - b))
  // Writing ends at 99, since the installation is still to come.
  expect(progress.at(-1)).toBe(99)
  // Compared as a whole, so a tip that came twice because of the lost connection would fail the
  // test.
  expect(tips).toEqual([
    'StartDownloadFirmware',
    'FinishDownloadFirmware',
    'AutoRebootToBootloader',
    'GoToBootloaderSuccess',
    'FirmwareUpdating',
  ])
})

// The first case lacks the last byte; the second keeps its length but has a zero there, so a check
// of the length alone wouldn't find it.
it.each([
  ['cut off', (image: Uint8Array) => image.subarray(0, -1)],
  ['changed', (image: Uint8Array) => image.with(image.length - 1, 0)],
])('refuses an image that was %s before the device restarts', async (_, spoil) => {
  const { sdk, device, connectId } = await start({}, spoil)
  const refused = { success: false, payload: { code: Code.FirmwareUpdateDownloadFailed } }
  expect(await sdk.firmwareUpdateV3(connectId, all)).toMatchObject(refused)
  // The image of the caller's is whole until it is spoiled, and has to be refused as a downloaded
  // one is.
  const firmwareBinary = spoil(createImage({ model: 'ulvo', part: 'firmware', version: '5.0.0' }))
  expect(await sdk.firmwareUpdateV3(connectId, { firmwareBinary })).toMatchObject(refused)
  // Nothing is asked for here, which ends with the same code.
  expect(await sdk.firmwareUpdateV3(connectId, {})).toMatchObject(refused)
  // Nothing appeared on the screen, so each refusal came before the device was told to restart.
  expect(device.shown).toEqual([])
})

// Each case changes one field of an otherwise fitting description, which leaves that field as the
// sole reason for the refusal.
it.each([
  ['of the other type, which would wipe the device', { isBitcoinOnly: true }],
  ['of an older version', { version: olderUlvo.firmware }],
  ['of another model', { model: 'tarnel' }],
  ['of another part', { part: 'boot' }],
] as const)('refuses a genuine image %s', async (_, lie) => {
  const { firmware: version } = newestUlvo
  // Images of other parts stay as they are, so the resources fetched before the firmware don't
  // fail first.
  const { sdk, device, connectId } = await start({}, (image) =>
    readFirmwareImage(image).description.part === 'firmware'
      ? createImage({ model: 'ulvo', part: 'firmware', version, ...lie })
      : image,
  )
  const { firmwareVersion } = all
  const refused = { success: false, payload: { code: Code.FirmwareUpdateDownloadFailed } }
  expect(await sdk.firmwareUpdateV3(connectId, { firmwareVersion })).toMatchObject(refused)
  expect(device.shown).toEqual([])
})

// The first name fails because it doesn't begin with "res/". The second does, but leads out of
// that folder again by "..".
it.each(['updates/other.bin', 'res/../updates/other.bin'])(
  'refuses pictures that bring firmware along as %s',
  async (name) => {
    const { firmware: version } = newestUlvo
    const wiping = createImage({ model: 'ulvo', part: 'firmware', version, isBitcoinOnly: true })
    const { sdk, device, connectId } = await start({}, (image) => {
      const { description } = readFirmwareImage(image)
      // The description stays the genuine one, so the name of the file inside is all that can give
      // the archive away.
      return description.part === 'resource'
        ? writeFirmwareImage(description, writeArchive(name, wiping))
        : image
    })
    const { firmwareVersion } = all
    const refused = { success: false, payload: { code: Code.FirmwareUpdateDownloadFailed } }
    expect(await sdk.firmwareUpdateV3(connectId, { firmwareVersion })).toMatchObject(refused)
    // The phrase is still there and the versions are the old ones, so the firmware that came along
    // was not installed.
    expect(device.state).toMatchObject({ phrase: 'abandon … about', versions: olderUlvo })
    expect(device.shown).toEqual([])
  },
)

it('updates a Tarnel one by one; firmware of another type wipes it', async () => {
  const { newest, older } = models.tarnel.builds
  const { sdk, device, connectId } = await start({ model: 'tarnel', versions: older })
  const update = (params: {
    updateType: 'firmware' | 'ble'
    isUpdateBootloader?: boolean
    firmwareType?: EFirmwareType
  }) => sdk.firmwareUpdateV2(connectId, { platform: 'android', ...params })
  // The flag outweighs updateType: the bootloader is new afterwards, the firmware still old.
  await update({ updateType: 'firmware', isUpdateBootloader: true })
  expect(device.state.versions).toEqual({ ...older, boot: newest.boot })
  await update({ updateType: 'ble' })
  expect(device.state.versions).toEqual({ ...newest, firmware: older.firmware })
  await update({ updateType: 'firmware' })
  // An update within the same firmware type keeps the phrase.
  expect(device.state).toMatchObject({ versions: newest, phrase: 'abandon … about' })
  // The versions are the newest already, so what changes is the type, and with it the phrase is
  // lost.
  await update({ updateType: 'firmware', firmwareType: EFirmwareType.BitcoinOnly })
  expect(device.state).toMatchObject({ versions: newest, phrase: undefined, isBitcoinOnly: true })
  expect(await sdk.checkFirmwareRelease(connectId)).toMatchObject({ payload: { status: 'valid' } })
})

it('gives up when the device doesn’t come back, and goes on when it waits in its bootloader', async () => {
  const { sdk, device, connectId, turnOff, turnOn } = await start()
  // restartLimits is shared by all tests, so a copy is kept to put the usual values back.
  const limits = { ...restartLimits }
  restartLimits.toBootloader = 50
  // Switches the device off as soon as it restarts, so that no look finds it before the 50 ms are
  // over.
  const stop = device.restarts.subscribe(() => turnOff(device))
  expect(await sdk.firmwareUpdateV3(connectId, all)).toMatchObject({
    payload: { code: Code.FirmwareUpdateAutoEnterBootFailure },
  })
  Object.assign(restartLimits, limits)
  stop()
  await turnOn(device)
  // Forgets what the first try showed, so that the check at the end speaks for the second one
  // alone.
  device.shown.length = 0
  expect(await sdk.firmwareUpdateV3(connectId, all)).toMatchObject({ success: true })
  // A device that already waits in its bootloader isn't asked to restart into it, so nothing needs
  // to be shown.
  expect(device.shown).toEqual([])
})

it('doesn’t read a damaged archive for ever', () => {
  // Room for two headers of 512 bytes, as in a tar archive.
  const archive = new Uint8Array(1024)
  archive.set(bytesHelpers.utf8ToBytes('a'), 512)
  archive.set(bytesHelpers.utf8ToBytes('b'))
  // Byte 124 of a tar header begins the size, in octal digits: -1000 is -512. Header and size add
  // up to 0, so a reader that trusted them would come back to the same entry each time.
  archive.set(bytesHelpers.utf8ToBytes('-0000001000'), 124)
  expect(() => readArchive(archive)).toThrow('damaged')
})

it('brings a device all that its screen shows', async () => {
  const { sdk, device, connectId, tips } = await start()
  const heard = vi.spyOn(device, 'answer')
  // Without an archive of the caller's this takes the way through the release data.
  expect(await sdk.deviceFullyUploadResource(connectId)).toEqual({ success: true, payload: undefined })
  // The file is "res/version.txt" in the archive; on the device its path begins with "0:".
  expect(heard.mock.calls.flat()).toContainEqual({
    type: 'EmmcFileWrite',
    message: expect.objectContaining({ file: expect.objectContaining({ path: '0:res/version.txt' }) }),
  })
  device.restart({ isInBootloader: true })
  // Drops the tips of the first call, so that the list below holds those of the second.
  tips.length = 0
  await sdk.deviceFullyUploadResource(connectId)
  // In the bootloader the method returns before it looks for a release, so not even its first tip
  // is posted.
  expect(tips).toEqual([])
})
