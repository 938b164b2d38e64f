/*
 * Answers questions about a device from the features it reported, such as its mode, type, versions
 * and label. Whatever needs the SDK awaits `CoreSDKLoader` and passes the features through
 * `readFeatures` first; the mode and the raw id are read straight from the fields, without
 * loading. Helpers call each other through the `deviceHelpers` object instead of `this`, so they
 * also work when taken off it. `getDeviceFacts` gathers most of the answers in one object.
 */
import { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareType } from '@shared/enums/firmwareType'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { SearchDevice } from '@shared/types/searchDevice'
import { CoreSDKLoader } from './CoreSDKLoader'

type OfDevice = { features?: DeviceFeatures }

/**
 * The record type asks for an entry per device type, so a new type doesn't compile until it has a
 * name here. An unknown device has an empty one.
 */
const modelNames: Record<EDeviceType, string> = {
  [EDeviceType.Tarnel]: 'Kelvra Tarnel',
  [EDeviceType.Tarnel1s]: 'Kelvra Tarnel 1S',
  [EDeviceType.TarnelAumer]: 'Kelvra Tarnel 1S Aumer',
  [EDeviceType.Zelk]: 'Kelvra Zelk',
  [EDeviceType.Havra]: 'Kelvra Havra',
  [EDeviceType.Ulvo]: 'Kelvra Ulvo',
  [EDeviceType.Unknown]: '',
}

/** Nothing where the device doesn't tell it. */
const toText = (version: readonly number[]): string => (version.some(Boolean) ? version.join('.') : '')

/** What features say, as the SDK reads them; it is loaded for that. */
export const deviceHelpers = {
  getDeviceModeFromFeatures({ features }: { features: DeviceFeatures }): EKelvraDeviceMode {
    // The order decides: the bootloader wins whatever the other flags say, and `no_backup` counts
    // only on an initialized device. `{ initialized: true, no_backup: true }` gives `backupMode`,
    // while without `initialized` the same device is `notInitialized`.
    if (features.bootloader_mode) return EKelvraDeviceMode.bootloader
    if (!features.initialized) return EKelvraDeviceMode.notInitialized
    return features.no_backup ? EKelvraDeviceMode.backupMode : EKelvraDeviceMode.normal
  },

  async getDeviceTypeFromFeatures({ features }: OfDevice): Promise<EDeviceType> {
    const { getDeviceType, readFeatures } = await CoreSDKLoader()
    return getDeviceType(readFeatures(features))
  },

  async getDeviceVersion({ features }: OfDevice) {
    const sdk = await CoreSDKLoader()
    const known = sdk.readFeatures(features)
    // Zeros alone count as not told: [0, 0, 0] becomes '' and [1, 0, 3] becomes '1.0.3'. Callers
    // can therefore test each version for being empty.
    return {
      firmwareVersion: toText(sdk.getDeviceFirmwareVersion(known)),
      bleVersion: toText(sdk.getDeviceBLEFirmwareVersion(known)),
      bootloaderVersion: toText(sdk.getDeviceBootloaderVersion(known)),
    }
  },

  /** Never empty: a stored device without a version was found not to be genuine. */
  async getDeviceVersionStr({ features }: OfDevice): Promise<string> {
    const { getDeviceFirmwareVersion, readFeatures } = await CoreSDKLoader()
    // Joined without `toText`, so [0, 0, 0] stays '0.0.0' here, where `getDeviceVersion` gives ''.
    return getDeviceFirmwareVersion(readFeatures(features)).join('.')
  },

  async getFirmwareType({ features }: OfDevice): Promise<EFirmwareType> {
    const { getFirmwareType, readFeatures } = await CoreSDKLoader()
    return getFirmwareType(readFeatures(features))
  },

  async isBtcOnlyFirmware({ features }: OfDevice): Promise<boolean> {
    return (await deviceHelpers.getFirmwareType({ features })) === EFirmwareType.BitcoinOnly
  },

  async getDeviceSerialNoFromFeatures({ features }: OfDevice): Promise<string> {
    const { getDeviceUUID, readFeatures } = await CoreSDKLoader()
    return getDeviceUUID(readFeatures(features))
  },

  /** Another one after each reset. */
  getRawDeviceId: ({ device, features }: { device: SearchDevice; features: DeviceFeatures }): string =>
    features.device_id ?? device.deviceId ?? '',

  /** The device's own label, unless only its model is asked for. */
  async buildDeviceLabel({
    features,
    buildModelName = false,
  }: {
    features: DeviceFeatures
    buildModelName?: boolean
  }): Promise<string> {
    // An empty label counts as none, and the model name takes its place. With a label to give, the
    // SDK isn't loaded.
    if (features.label && !buildModelName) return features.label
    return modelNames[await deviceHelpers.getDeviceTypeFromFeatures({ features })]
  },

  /** What published builds are compared with; nothing when the device doesn't tell all of it. */
  async getDeviceVerifyVersionsFromFeatures({
    features,
    deviceType,
  }: {
    features: DeviceFeatures
    deviceType?: EDeviceType
  }) {
    const { firmwareVersion, bleVersion, bootloaderVersion } = await deviceHelpers.getDeviceVersion({
      features,
    })
    // One missing version is enough to give nothing, before the device type and the firmware type
    // are looked up.
    if (!firmwareVersion || !bleVersion || !bootloaderVersion) return undefined
    return {
      deviceType: deviceType ?? (await deviceHelpers.getDeviceTypeFromFeatures({ features })),
      firmwareVersion,
      bluetoothVersion: bleVersion,
      bootloaderVersion,
      firmwareType: await deviceHelpers.getFirmwareType({ features }),
    }
  },

  async getDeviceFacts({ features }: { features: DeviceFeatures }): Promise<DeviceFacts> {
    // `label` and `modelName` come from the same helper and are equal when the device has no
    // label. The versions are spread in under the names that `getDeviceVersion` gives them, so
    // renaming one there changes these facts too.
    return {
      deviceType: await deviceHelpers.getDeviceTypeFromFeatures({ features }),
      deviceMode: deviceHelpers.getDeviceModeFromFeatures({ features }),
      serialNumber: await deviceHelpers.getDeviceSerialNoFromFeatures({ features }),
      label: await deviceHelpers.buildDeviceLabel({ features }),
      modelName: await deviceHelpers.buildDeviceLabel({ features, buildModelName: true }),
      firmwareType: await deviceHelpers.getFirmwareType({ features }),
      ...(await deviceHelpers.getDeviceVersion({ features })),
    }
  },
}
