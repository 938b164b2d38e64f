/*
 * Checks the judgement of releases on plain values first, then the whole service against simulated
 * devices. The first tests feed hand-made payloads and infos to the pure rules: what is offered,
 * what is required, and when a Havra has to go to the desktop. The last two run detection and the
 * full check through the background API, and look at the events sent, the calls made to the SDK
 * and the status that is persisted. All of them share persisted atoms, which are reset after each
 * test.
 */
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import {
  devSettingsPersistAtom,
  firmwareUpdateDevSettingsPersistAtom,
  firmwareUpdatesDetectStatusPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { ReleaseInfo } from '@shared/types/firmwareRelease'
import type { FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { checkHavraNeedUpdateResource } from './checkHavraNeedUpdateResource'
import { getFirmwareHasUpgradeStatus, hasAnyUpgrade } from './evaluateRelease'

// Flags and detection times would otherwise leak: a force flag left on changes what the next test
// is offered, and a recent look keeps the next one from happening.
afterEach(async () => {
  await devSettingsPersistAtom.set(JOTAI_RESET)
  await firmwareUpdateDevSettingsPersistAtom.set(JOTAI_RESET)
  await firmwareUpdatesDetectStatusPersistAtom.set(JOTAI_RESET)
})

/**
 * By default an outdated device outside its bootloader with 4.1.0 on offer, so a case names just
 * what differs.
 */
const describe = (changes: Partial<ReleaseInfo> = {}): ReleaseInfo => ({
  status: 'outdated',
  changelog: [],
  release: { version: [4, 1, 0] },
  bootloaderMode: false,
  ...changes,
})
const same = { fromVersion: '4.1.0', toVersion: '4.1.0' }
const newer = { fromVersion: '4.0.9', toVersion: '4.1.0' }
/**
 * Goes with equal versions, to show that the edition alone makes an update.
 */
const otherEdition = { fromFirmwareType: EFirmwareType.Universal, toFirmwareType: EFirmwareType.BitcoinOnly }

// The last column stands for both flags: none is false and false, offered is true and false,
// required is true and true. A required release from 4.1.0 to 4.1.0 gives none, as the device is
// done, but the same one in bootloader mode stays required, since that mode is never done. A valid
// status wins over shouldUpdate.
it.each([
  ['newer', describe(), newer, 'firmware', 'offered'],
  ['required', describe({ status: 'required' }), newer, 'firmware', 'required'],
  ['the same', describe(), same, 'firmware', 'none'],
  ['required, but there', describe({ status: 'required' }), same, 'ble', 'none'],
  ['the same in another edition', describe(), { ...same, ...otherEdition }, 'firmware', 'offered'],
  [
    'required in the bootloader',
    describe({ status: 'required', bootloaderMode: true }),
    same,
    'ble',
    'required',
  ],
  [
    'unknown in the bootloader',
    describe({ status: 'unknown', bootloaderMode: true }),
    newer,
    'ble',
    'offered',
  ],
  ['valid', describe({ status: 'valid', shouldUpdate: true }), newer, 'firmware', 'none'],
  ['a bootloader that is there', describe(), same, 'bootloader', 'offered'],
] as const)('%s firmware', async (_, releasePayload, versions, firmwareType, expected) => {
  expect(await getFirmwareHasUpgradeStatus({ releasePayload, firmwareType, ...versions })).toEqual({
    hasUpgrade: expected !== 'none',
    hasUpgradeForce: expected === 'required',
  })
})

const createInfo = (changes: Partial<FirmwareUpdateInfo>): FirmwareUpdateInfo => ({
  hasUpgrade: false,
  hasUpgradeForce: false,
  fromVersion: '',
  toVersion: '',
  releasePayload: describe(),
  firmwareType: 'firmware',
  ...changes,
})

// The bootloader's info has hasUpgrade set throughout, so what changes the answer is the versions
// and the developer flags.
it('counts no bootloader that the device has, unless a developer wants it again', async () => {
  const check = (versions: typeof same) =>
    hasAnyUpgrade({
      firmware: createInfo({}),
      ble: createInfo({}),
      bootloader: createInfo({ hasUpgrade: true, ...versions }),
    })
  expect(await check(newer)).toBe(true)
  expect(await check(same)).toBe(false)
  await firmwareUpdateDevSettingsPersistAtom.set((flags) => ({ ...flags, forceUpdateOnceBootloader: true }))
  // The force flag has no effect by itself. It starts to count once the developer settings are
  // enabled below.
  expect(await check(same)).toBe(false)
  await devSettingsPersistAtom.set({ enabled: true })
  expect(await check(same)).toBe(true)
})

// The release made by describe has no fullResourceRange, so both limits fall back to 3.5.0 and the
// installed version decides: 3.4.0 is below it, 3.5.0 isn't.
it('sends an old Havra to the desktop, and no other model', () => {
  const check = (deviceType: EDeviceType, fromVersion: string) =>
    checkHavraNeedUpdateResource({
      releaseResult: {
        deviceType,
        updateInfos: { firmware: createInfo({ fromVersion, toVersion: '3.5.0' }) },
      },
    }).needUpdate
  expect(check(EDeviceType.Havra, '3.4.0')).toBe(true)
  expect(check(EDeviceType.Havra, '3.5.0')).toBe(false)
  expect(check(EDeviceType.Tarnel, '3.4.0')).toBe(false)
})

it('tells of a device that waits in its bootloader, looks rarely, and not in vain', async () => {
  const told = vi.fn()
  appEventBus.on(EAppEventBusNames.ShowFirmwareUpdateFromBootloaderMode, told)
  // Registered at once, so that the listener goes even when an expectation below fails.
  onTestFinished(() => appEventBus.off(EAppEventBusNames.ShowFirmwareUpdateFromBootloaderMode, told))
  const stuck = createSimulatedDevice({ state: createDeviceState({ isInBootloader: true }) })
  const usual = createSimulatedDevice()
  const { backgroundApi, sdk } = await createHardwareTestSet([stuck, usual])
  const { serviceFirmwareUpdate } = backgroundApi
  const detect = (connectId: string) =>
    serviceFirmwareUpdate.detectActiveAccountFirmwareUpdates({ connectId })
  // An id that no simulated device has must neither throw nor send the event.
  await detect('far away')
  await detect(usual.state.bluetoothId)
  expect(told).not.toHaveBeenCalled()
  const connectId = stuck.state.bluetoothId
  await detect(connectId)
  expect(told.mock.calls).toEqual([[{ connectId }]])

  // Spied on after the first look, so any call it sees belongs to the second, which comes within
  // the minute and must leave the device alone.
  const getFeatures = vi.spyOn(sdk, 'getFeatures')
  await detect(connectId)
  expect(getFeatures).not.toHaveBeenCalled()
  // An hour ahead is well past the interval of one minute, so the device is looked at and told of
  // again. Without fake timers this moves just the date, and real timeouts go on running.
  vi.setSystemTime(Date.now() + 3_600_000)
  onTestFinished(() => void vi.useRealTimers())
  await detect(connectId)
  expect(told).toHaveBeenCalledTimes(2)
})

it('looks at all firmwares of a device', async () => {
  const device = createSimulatedDevice()
  const { serviceFirmwareUpdate } = (await createHardwareTestSet([device])).backgroundApi
  const connectId = device.state.bluetoothId
  expect(await serviceFirmwareUpdate.checkAllFirmwareRelease({ connectId })).toMatchObject({
    hasUpgrade: false,
    totalPhase: [],
    deviceType: 'ulvo',
    updateInfos: { firmware: { fromVersion: '4.20.0' }, ble: { fromVersion: '2.3.5' } },
  })
  // The result is persisted too, even when there is nothing to update.
  expect((await firmwareUpdatesDetectStatusPersistAtom.get())?.[connectId]?.updateInfo).toMatchObject({
    firmware: { hasUpgrade: false },
  })
})
