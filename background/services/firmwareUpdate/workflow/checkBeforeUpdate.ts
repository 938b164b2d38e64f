/*
 * Runs the checks that come before an install, where the first that fails ends it with an error
 * naming the way out. What can be told from the release result goes first: the desktop for a full
 * set of resources, then the minimum versions. After that the device is asked for fresh features,
 * and its battery is judged by them. Developer flags can bring about each refusal.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { compareVersions, isValidVersion } from '@hardware-sdk/core/facts/versions'
import { EDeviceType } from '@shared/enums/deviceType'
import {
  FirmwareUpdateBatteryTooLow,
  NeedFirmwareUpgradeFromWeb,
  NeedKelvraBridgeUpgrade,
  UseDesktopToUpdateFirmware,
} from '@shared/errors'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { FirmwareReleaseResult, FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'
import { readFirmwareFlags } from '../../devSetting/readFirmwareFlags'
import { checkHavraNeedUpdateResource } from '../checkHavraNeedUpdateResource'

type Update = { releaseResult: FirmwareReleaseResult }
type Minimum = { firmware?: string; bootloader?: string }

const ofZelkGroup: Minimum = { firmware: '3.0.0', bootloader: '2.0.0' }

/** From older ones, only the maker's web tool leads on. */
const minVersions: Partial<Record<EDeviceType, Minimum>> = {
  [EDeviceType.Havra]: { firmware: '4.1.0', bootloader: '2.4.2' },
  [EDeviceType.Tarnel]: ofZelkGroup,
  [EDeviceType.Tarnel1s]: ofZelkGroup,
  [EDeviceType.TarnelAumer]: ofZelkGroup,
  [EDeviceType.Zelk]: ofZelkGroup,
}
const usualMinBootloader = '2.0.0'

/** Of four steps, the one up to a quarter. */
const tooLowBattery = 1

/**
 * Looks only at parts that are to be updated, and lets unreadable versions pass. With a minimum of
 * 4.1.0, 4.0.9 is too old and 4.1.0 isn't.
 */
const isTooOld = ({ hasUpgrade, fromVersion }: FirmwareUpdateInfo, min: string | undefined) =>
  hasUpgrade && min !== undefined && isValidVersion(fromVersion) && compareVersions(fromVersion, min) < 0

export async function validateMinVersionAllowed({
  releaseResult: { deviceType, isBootloaderMode, updateInfos },
}: {
  releaseResult: Pick<FirmwareReleaseResult, 'deviceType' | 'isBootloaderMode' | 'updateInfos'>
}): Promise<void> {
  const flags = await readFirmwareFlags()
  const { firmware, bootloader } = updateInfos
  const min = minVersions[deviceType]
  // In bootloader mode the bootloader alone is judged, and one that is to be updated but gives no
  // version is refused. Otherwise both parts are judged, and a model without its own bootloader
  // minimum gets the usual one, so 1.9.0 is refused.
  const isRefused = isBootloaderMode
    ? isTooOld(bootloader, min?.bootloader) || (bootloader.hasUpgrade && !bootloader.fromVersion)
    : isTooOld(firmware, min?.firmware) ||
      (!flags.updateDevDeviceBootloaderOnAppAllowed &&
        isTooOld(bootloader, min?.bootloader ?? usualMinBootloader))
  if (isRefused || flags.shouldUpdateFromWeb) throw new NeedFirmwareUpgradeFromWeb()
}

/** Who doesn't tell its battery has a cable, or none. */
export async function validateDeviceBattery({ features }: { features: DeviceFeatures }): Promise<void> {
  const { lowBatteryLevel } = await readFirmwareFlags()
  // A missing level becomes NaN, which is not <= 1 and so passes. Number(null) would give 0 and
  // refuse it. Levels 0 and 1 are refused, 2 passes.
  const level = lowBatteryLevel ? tooLowBattery : Number(features.battery_level ?? Number.NaN)
  if (level <= tooLowBattery) throw new FirmwareUpdateBatteryTooLow()
}

/** Refuses an update that would leave the device worse than it is. */
export async function checkBeforeUpdate({
  backgroundApi: { serviceHardware },
  releaseResult,
}: Update & { backgroundApi: BackgroundApi }): Promise<void> {
  const flags = await readFirmwareFlags()
  if (flags.shouldUpdateFullRes || checkHavraNeedUpdateResource({ releaseResult }).needUpdate) {
    throw new UseDesktopToUpdateFirmware()
  }
  await validateMinVersionAllowed({ releaseResult })
  // It may have been charged since the releases were looked up.
  const features = await serviceHardware.getFeaturesWithoutCache({
    connectId: releaseResult.updatingConnectId,
    params: { allowEmptyConnectId: true },
  })
  await validateDeviceBattery({ features })
  // Phones need no bridge.
  if (flags.shouldUpdateBridge) throw new NeedKelvraBridgeUpgrade()
}
