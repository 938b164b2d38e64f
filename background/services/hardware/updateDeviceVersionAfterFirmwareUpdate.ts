/*
 * Brings the stored record of a device in line with a firmware update, from the update's own data
 * instead of a new query. Versions come from the parts that had an upgrade; vendor and
 * capabilities change only when the firmware type does. That same change of type also triggers the
 * update of the wallets' deprecated status, once the record is written.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { CoreSDKLoader } from '@hardware-sdk/CoreSDKLoader'
import { isValidVersion } from '@hardware-sdk/core/facts/versions'
import { EFirmwareType } from '@shared/enums/firmwareType'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'

type Update = Pick<FirmwareUpdateInfo, 'hasUpgrade' | 'toVersion' | 'fromFirmwareType' | 'toFirmwareType'>

type FirmwareUpdateResult = {
  releaseResult: {
    originalConnectId?: string
    features?: DeviceFeatures
    updateInfos: { firmware?: Update; ble?: Update; bootloader?: Update }
  }
}

/**
 * Missing features, or a list that isn't an array, give an empty list, and entries that aren't
 * numbers are dropped.
 */
const readCapabilities = ({ capabilities }: DeviceFeatures = {}): number[] =>
  Array.isArray(capabilities) ? capabilities.filter((value) => typeof value === 'number') : []

/** How the new firmware will tell what it works with. Nothing when that stays as it was. */
export async function fixHardwareBitcoinOnlyState({
  releaseResult: { features, updateInfos },
}: FirmwareUpdateResult): Promise<DeviceFeatures | undefined> {
  const { fromFirmwareType: from, toFirmwareType: to } = updateInfos.firmware ?? {}
  if (!from || !to || from === to) return undefined
  const { Capability_Bitcoin_like } = (await CoreSDKLoader()).PROTO.Enum_Capability
  // Taken out for both directions: Bitcoin-only firmware must not list it, and the other branch
  // appends it again, so it appears once even if it was there before.
  const others = readCapabilities(features).filter((value) => value !== Capability_Bitcoin_like)
  return to === EFirmwareType.BitcoinOnly
    ? { fw_vendor: 'Kelvra Bitcoin-only', capabilities: others }
    : { fw_vendor: undefined, capabilities: [...others, Capability_Bitcoin_like] }
}

/** Stores what a device will say after its update, before it can be asked. */
export async function updateDeviceVersionAfterFirmwareUpdate({
  backgroundApi: { localDb, serviceHardware },
  releaseResult,
}: FirmwareUpdateResult & { backgroundApi: BackgroundApi }): Promise<void> {
  const { originalConnectId: connectId, updateInfos } = releaseResult
  const device = connectId && (await localDb.getDeviceByQuery({ connectId }))
  // An unknown device is no error; there is simply no record to update.
  if (!device) return
  // A part without an upgrade yields undefined, even if it names a `toVersion`.
  const versionOf = (update: Update | undefined) => (update?.hasUpgrade ? update.toVersion : undefined)
  const firmware = versionOf(updateInfos.firmware)
  const ble = versionOf(updateInfos.ble)
  const bootloader = versionOf(updateInfos.bootloader)
  // Bluetooth and bootloader versions go under two keys each: a `ble` of '1.2.3' fills both
  // `kelvra_ble_version` and `ble_ver`. Undefined or malformed versions are filtered out below, so
  // they aren't passed on.
  const versions = {
    kelvra_firmware_version: firmware,
    kelvra_ble_version: ble,
    ble_ver: ble,
    kelvra_boot_version: bootloader,
    bootloader_version: bootloader,
  }
  const bitcoinOnlyFlag = await fixHardwareBitcoinOnlyState({ releaseResult })
  await localDb.updateDeviceVersionInfo({
    dbDeviceId: device.id,
    versionCacheInfo: Object.fromEntries(
      Object.entries(versions).filter(([, version]) => isValidVersion(version)),
    ),
    bitcoinOnlyFlag,
  })
  // Firmware of another type wipes the device.
  if (bitcoinOnlyFlag) await serviceHardware.updateHwWalletsDeprecatedStatus({ connectId })
}
