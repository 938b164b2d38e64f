/*
 * Checks the release data from its download to the answers about single devices. One small
 * configuration, partly broken on purpose, is read once and shared by the tests, which ask about
 * made-up devices through ask. The last test replaces the network with a body that it changes
 * between reads, and moves a fake clock to see when the source asks again. Expected values follow
 * from the versions in the configuration, so a change there can shift several tests at once.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { Features } from '../facts/Features'
import {
  getBootloaderReleaseInfo,
  getBootloaderResource,
  getBootloaderTargetVersion,
} from './bootloaderReleases'
import {
  getBleFirmwareReleaseInfo,
  getFirmwareReleaseInfo,
  getFirmwareStatus,
  getInfo,
  getSysFullResource,
  getSysResourcesLatestRelease,
} from './firmwareReleases'
import { checkBootloaderLength } from '../../protocol/firmwareImage'
import { readReleaseConfig } from './readReleaseConfig'
import { ReleaseSource } from './ReleaseSource'

const { Universal, BitcoinOnly } = EFirmwareType

/**
 * The releases of havra are out of order, so that sorting matters. The version 'broken', the ble
 * text and the unknown model fridge have to be dropped without harm to the rest.
 */
const config = {
  havra: {
    'firmware-v7': [
      { version: [4, 1, 0], resource: 'res-4.1', fullResource: 'full', changelog: { 'en-US': 'Faster' } },
      {
        version: [4, 3, 0],
        changelog: { 'en-US': 'Nicer' },
        bootloaderResource: 'a',
        bootloaderVersion: [2, 5, 0],
      },
      { version: [4, 2, 0], bootloaderResource: 'b', bootloaderVersion: [2, 6, 0] },
      { version: 'broken' },
    ],
    'firmware-v2': [{ version: [4, 0, 0] }],
    'firmware-btc-v7': [{ version: [4, 2, 0] }, { version: [4, 1, 0], firmwareType: 'Universal' }],
    ble: 'broken',
  },
  zelk: {
    'firmware-v7': [
      {
        version: [3, 5, 0],
        required: true,
        bootloaderResource: 'c',
        bootloaderVersion: [2, 0, 2],
        bootloaderRelatedFirmwareVersion: [3, 0, 0],
        bootloaderChangelog: { 'en-US': 'New', 'zh-CN': '新' },
      },
      { version: [3, 6, 0] },
    ],
    ble: [{ version: [1, 5, 0] }],
  },
  fridge: { 'firmware-v7': [{ version: [1, 0, 0] }] },
}
const releases = readReleaseConfig(JSON.stringify(config))

const havra = (firmware: string, boot = '2.0.0'): Features => ({
  kelvra_device_type: 'HAVRA',
  kelvra_firmware_version: firmware,
  kelvra_boot_version: boot,
})
const zelk = (firmware: string, boot = '2.0.0'): Features => ({
  ...havra(firmware, boot),
  kelvra_device_type: 'ZELK',
})
/**
 * Gives every question the same release data; the firmware type is Universal unless a test names
 * another.
 */
const ask = (features: Features, firmwareType = Universal) => ({ releases, features, firmwareType })

it.each<[string, Features, EFirmwareType, string]>([
  ['up to date', havra('4.3.0'), Universal, 'valid'],
  ['one release behind', havra('4.2.0'), Universal, 'outdated'],
  ['behind a required release that isn’t the newest', zelk('3.4.0'), Universal, 'required'],
  ['beyond the required one', zelk('3.5.0'), Universal, 'outdated'],
  ['about to get the other type', havra('4.3.0'), BitcoinOnly, 'outdated'],
  ['without releases', { kelvra_device_type: 'ULVO' }, Universal, 'valid'],
  [
    'without firmware',
    { ...zelk('3.4.0'), firmware_present: false, bootloader_mode: true },
    Universal,
    'none',
  ],
  ['in its bootloader', { ...zelk('3.4.0'), bootloader_mode: true }, Universal, 'unknown'],
  ['of no known model', { kelvra_device_type: 'FRIDGE' }, Universal, 'unknown'],
])('judges a device %s', (_, features, firmwareType, status) => {
  expect(getFirmwareStatus(ask(features, firmwareType))).toBe(status)
})

it('tells what is newer, and the release with the resources that the device lacks', () => {
  // Newer than 4.0.9 are 4.3.0, 4.2.0 and 4.1.0. As 4.2.0 has no changelog, two are left, newest
  // first, and the resource comes from 4.1.0.
  expect(getFirmwareReleaseInfo(ask(havra('4.0.9')))).toMatchObject({
    changelog: [{ 'en-US': 'Nicer' }, { 'en-US': 'Faster' }],
    release: { version: [4, 3, 0], firmwareType: Universal, resource: 'res-4.1' },
  })
  const current = ask(havra('4.3.0'))
  // The only resource belongs to 4.1.0, which is older than the installed 4.3.0, so it is given
  // only when forced.
  expect(getSysResourcesLatestRelease(current)).toBeUndefined()
  expect(getSysResourcesLatestRelease({ ...current, forcedUpdateRes: true })).toBe('res-4.1')
  expect(getSysFullResource(current)).toBe('full')
  expect(getSysFullResource(ask(zelk('3.4.0')))).toBeUndefined()
  // 4.0.0 is found only under firmware-v2, so this shows that the target version changes which
  // list is read.
  expect(getInfo({ ...current, updateType: 'firmware', targetVersion: '4.0.0' })?.version).toEqual([4, 0, 0])
  // The unreadable ble text became an empty list, for which getInfo gives null, not undefined.
  expect(getInfo({ ...current, updateType: 'ble' })).toBeNull()
  expect(getBleFirmwareReleaseInfo(ask({ ...zelk('3.4.0'), ble_ver: '1.4.9' })).status).toBe('outdated')
  // Without ble_ver the version comes out as 0.0.0, which is told as 'unknown' rather than as
  // behind 1.5.0.
  expect(getBleFirmwareReleaseInfo(ask(zelk('3.4.0'))).status).toBe('unknown')
})

it('keeps the type that a release names, and gives the others that of their list', () => {
  const types = releases.devices.havra?.['firmware-btc-v7']?.map(({ firmwareType }) => firmwareType)
  expect(types).toEqual([BitcoinOnly, Universal])
})

it.each<[Features, string | undefined, boolean]>([
  [havra('4.1.0', '2.5.0'), undefined, true],
  [havra('4.1.0', '2.5.1'), undefined, false],
  [havra('4.0.9', '2.5.0'), undefined, false],
  [zelk('2.9.0', '2.0.0'), '3.0.0', true],
  [zelk('3.0.0', '2.0.0'), '2.9.0', true],
  [zelk('2.9.0', '2.0.0'), '2.9.9', false],
  [zelk('3.0.0', '2.0.2'), '3.6.0', false],
  [zelk('3.0.0', '2.0.0'), undefined, false],
])(
  '%j, about to get %s: needs a bootloader first: %s',
  (features, willUpdateFirmwareVersion, shouldUpdate) => {
    const info = getBootloaderReleaseInfo({ ...ask(features), willUpdateFirmwareVersion })
    expect(info).toMatchObject({ shouldUpdate, status: shouldUpdate ? 'outdated' : 'valid' })
  },
)

it('finds the bootloader of a release, and no device without releases', () => {
  // Both answers come from 4.3.0, the newest release, although the older 4.2.0 names the higher
  // bootloader 2.6.0.
  expect(getBootloaderTargetVersion(ask(havra('4.1.0')))).toEqual([2, 5, 0])
  expect(getBootloaderResource(ask(havra('4.1.0')))).toBe('a')
  expect(getBootloaderResource(ask(zelk('3.0.0')))).toBeUndefined()
  // A model with no releases throws, unlike zelk above, whose releases exist.
  expect(() => getBootloaderResource(ask({ kelvra_device_type: 'ULVO' }))).toThrow(
    'Could not found bootloader resource with deviceType:ulvo firmwareUpdateField:firmware-v7',
  )
})

it('knows a whole bootloader image by its header', () => {
  const image = new Uint8Array(5000)
  new DataView(image.buffer).setUint32(4, 1024, true)
  // The two numbers in the header, 1024 and 3976, add up to the 5000 bytes of the image.
  new DataView(image.buffer).setUint32(12, 3976, true)
  // One byte short fails, and so do 15 bytes, which end inside the second number, as it takes
  // bytes 12 to 15.
  const lengths = [5000, 4999, 15].map((length) => checkBootloaderLength(image.subarray(0, length)))
  expect(lengths).toEqual([true, false, false])
})

// Lets three hours pass at once, without waiting.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('reads the release data every three hours, and takes neither none nor an old one for the newest', async () => {
  // The mocked send reads this variable at each request, so a new value changes the next answer. A
  // login page comes with status 200 too, so only its content gives it away.
  let body = '<html>Log in to this network</html>'
  const send = vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => ({
    status: 200,
    headers: {},
    url,
    body: bytesHelpers.utf8ToBytes(body),
  }))
  const source = new ReleaseSource()
  source.start({ fetchConfig: true, preRelease: true })
  await expect(source.read()).rejects.toMatchObject({ errorCode: HardwareErrorCode.NetworkError })
  // Valid JSON, but without any release: it has to fail like the page above.
  body = '{"error":"Try again later"}'
  await expect(source.read()).rejects.toMatchObject({ errorCode: HardwareErrorCode.NetworkError })

  body = JSON.stringify(config)
  const known = await source.read()
  expect(known).toEqual(releases)
  expect(send.mock.lastCall?.[0].url).toMatch(/\/pre-config\.json\?noCache=\d+$/)

  body = 'broken'
  // Counted after the first good read, so that later checks see only the requests that follow.
  const before = send.mock.calls.length
  // Exactly three hours, 3 × 3,600,000 ms: the known data still holds, and the broken body isn't
  // even fetched.
  vi.advanceTimersByTime(10_800_000)
  expect(await source.read()).toBe(known)
  expect(send).toHaveBeenCalledTimes(before)
  // One millisecond more makes the data too old. The read fails rather than pass it off as new,
  // but current still has it.
  vi.advanceTimersByTime(1)
  await expect(source.read()).rejects.toMatchObject({ errorCode: HardwareErrorCode.NetworkError })
  expect(source.current).toBe(known)
  body = JSON.stringify(config)
  expect(await source.read()).toEqual(known)
  // Two more requests: the one that failed, and the next read, which asked again at once instead
  // of waiting another three hours.
  expect(send).toHaveBeenCalledTimes(before + 2)

  // Started without fetchConfig, a source sends nothing and answers with empty data.
  const silent = new ReleaseSource()
  silent.start({})
  expect(await silent.read()).toEqual({ devices: {}, bridgeChangelog: [] })
  expect(send).toHaveBeenCalledTimes(before + 2)
})
