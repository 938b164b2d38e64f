/*
 * Turns release payloads into update infos for the main firmware, Bluetooth and the bootloader,
 * and judges whether there is something to install. The three builders read the installed version
 * from the device's features, take the target from the release and pass both to
 * getFirmwareHasUpgradeStatus. That weighs versions, status and bootloader mode, and lets the
 * developer flags overrule the result. hasAnyUpgrade works on the finished infos and is stricter
 * about the bootloader.
 */
import { isAtLeast, isValidVersion } from '@hardware-sdk/core/facts/versions'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { KelvraLocalError } from '@shared/errors'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { ReleaseEntry } from '@shared/types/firmwareRelease'
import type { FirmwareReleaseResult, FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'
import { readFirmwareFlags } from '../devSetting/readFirmwareFlags'

type Component = FirmwareUpdateInfo['firmwareType']

type ReleasePayload = FirmwareUpdateInfo['releasePayload']

type OfDevice = { connectId?: string; releasePayload: ReleasePayload }

const toText = (version: ReleaseEntry['version'] | undefined) => version?.join('.') ?? ''

/** Developers install the same version again, or look at an app that finds nothing. Undefined for everybody else. */
async function getWishOfDeveloper(component: Component): Promise<boolean | undefined> {
  const flags = await readFirmwareFlags()
  // Goes before the force flags: with both set, nothing is offered.
  if (flags.allIsUpToDate) return false
  const isForced = {
    firmware: flags.forceUpdateFirmware || flags.forceUpdateOnceFirmware,
    ble: flags.forceUpdateBle || flags.forceUpdateOnceBle,
    bootloader: flags.forceUpdateBootloader || flags.forceUpdateOnceBootloader,
  }[component]
  // A false becomes undefined here, so that the ?? in getFirmwareHasUpgradeStatus falls through to
  // the ordinary judgement. A plain false would hide the update.
  return isForced || undefined
}

const isUpToDate = (fromVersion: string, toVersion: string) =>
  isValidVersion(toVersion) && isAtLeast(fromVersion, toVersion)

/** Whether an update is offered, and whether the device is of no use without it. */
export async function getFirmwareHasUpgradeStatus({
  releasePayload: { status, release, bootloaderMode, shouldUpdate },
  firmwareType: component,
  fromVersion,
  toVersion,
  fromFirmwareType,
  toFirmwareType,
}: {
  releasePayload: ReleasePayload
  firmwareType: Component
  fromVersion: string
  toVersion: string
  fromFirmwareType?: EFirmwareType
  toFirmwareType?: EFirmwareType
}): Promise<{ hasUpgrade: boolean; hasUpgradeForce: boolean }> {
  // Neither a bootloader nor a device in bootloader mode counts as done, even at the same version.
  // An outdated bootloader from 4.1.0 to 4.1.0 is therefore still offered, and hasAnyUpgrade sorts
  // it out.
  const isBootloader = component === 'bootloader'
  // A change between universal and Bitcoin-only firmware is an update, whichever version it has.
  const isDone =
    !isBootloader &&
    !bootloaderMode &&
    fromFirmwareType === toFirmwareType &&
    isUpToDate(fromVersion, toVersion)
  const isRequired = status === 'required'
  // A device in bootloader mode is offered a release that exists, even when its status is unknown.
  const isStuck = !isBootloader && bootloaderMode && release !== undefined
  const isNewer = isRequired || status === 'outdated' || isStuck || Boolean(shouldUpdate)
  const wish = await getWishOfDeveloper(component)
  // A wish of true offers even a valid release but doesn't make it required, and a wish of false
  // takes away both. Without a wish, a required release gives two times true from 4.0.9 to 4.1.0,
  // and two times false from 4.1.0 to 4.1.0 outside the bootloader.
  return {
    hasUpgrade: wish ?? (isNewer && !isDone && status !== 'valid'),
    hasUpgradeForce: wish !== false && isRequired && !isDone,
  }
}

const checkFeatures = ({ features }: ReleasePayload, caller: string): DeviceFeatures => {
  if (features) return features
  throw new KelvraLocalError(`${caller} ERROR: features is required`)
}

export async function describeFirmwareUpdate({
  connectId,
  releasePayload,
}: OfDevice): Promise<FirmwareUpdateInfo> {
  const features = checkFeatures(releasePayload, 'setFirmwareUpdateInfo')
  const { release } = releasePayload
  // The same object feeds the judgement and the result, so the versions in the info are the ones
  // that were judged.
  const versions = {
    firmwareType: 'firmware',
    fromVersion: (await deviceHelpers.getDeviceVersion({ features })).firmwareVersion,
    fromFirmwareType: await deviceHelpers.getFirmwareType({ features }),
    toVersion: toText(release?.version),
    toFirmwareType: release?.firmwareType,
  } as const
  const status = await getFirmwareHasUpgradeStatus({ releasePayload, ...versions })
  return { connectId, ...status, ...versions, releasePayload, changelog: release?.changelog }
}

export async function describeBleUpdate({
  connectId,
  releasePayload,
}: OfDevice): Promise<FirmwareUpdateInfo> {
  const features = checkFeatures(releasePayload, 'setBleFirmwareUpdateInfo')
  const { release } = releasePayload
  // Bluetooth firmware has no edition. Both types stay undefined, compare as equal, and leave the
  // decision to the versions.
  const versions = {
    firmwareType: 'ble',
    fromVersion: (await deviceHelpers.getDeviceVersion({ features })).bleVersion,
    toVersion: toText(release?.version),
  } as const
  const status = await getFirmwareHasUpgradeStatus({ releasePayload, ...versions })
  return { connectId, ...status, ...versions, releasePayload, changelog: release?.changelog }
}

/** A bootloader comes with a release of the main firmware. */
export async function checkBootloaderRelease({
  connectId,
  features,
  firmwareUpdateInfo,
  bootloaderReleasePayload: releasePayload,
}: {
  connectId?: string
  features: DeviceFeatures
  firmwareUpdateInfo: FirmwareUpdateInfo
  bootloaderReleasePayload: ReleasePayload
}): Promise<FirmwareUpdateInfo> {
  const { release } = releasePayload
  // Fills in the version and the changelog where the bootloader's own release has none.
  const related = firmwareUpdateInfo.releasePayload.release
  const versions = {
    firmwareType: 'bootloader',
    fromVersion: (await deviceHelpers.getDeviceVersion({ features })).bootloaderVersion,
    toVersion: toText(release?.displayBootloaderVersion) || toText(related?.displayBootloaderVersion),
  } as const
  const status = await getFirmwareHasUpgradeStatus({ releasePayload, ...versions })
  const changelog = release?.bootloaderChangelog ?? related?.bootloaderChangelog
  return { connectId, ...status, ...versions, releasePayload, changelog }
}

/** Whether there is anything new. Some models always offer their bootloader, also when they have it. */
export async function hasAnyUpgrade({
  firmware,
  ble,
  bootloader,
}: FirmwareReleaseResult['updateInfos']): Promise<boolean> {
  if (firmware.hasUpgrade || ble.hasUpgrade) return true
  // A bootloader from 4.1.0 to 4.1.0 may carry hasUpgrade, but counts here only when a developer
  // forces it.
  const { hasUpgrade, fromVersion, toVersion } = bootloader
  return (
    hasUpgrade && (!isUpToDate(fromVersion, toVersion) || Boolean(await getWishOfDeveloper('bootloader')))
  )
}
