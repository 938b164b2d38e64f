import type { BackgroundApi } from '@background/api/BackgroundApi'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import {
  compareDeviceVersions,
  parseLocalDeviceVersions,
  parseServerVersionInfos,
} from '@hardware-sdk/deviceVersions'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { EFirmwareVerifyType } from '@shared/enums/firmwareVerifyType'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { PublishedBuild, VersionCompareResult } from '@shared/types/deviceAuthenticity'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'

type OfDevice = { backgroundApi: BackgroundApi; features: DeviceFeatures | undefined }

/**
 * Of exactly what the device runs. Nothing unless all three of its firmwares are published. Fails without an answer: else
 * whoever stops the question could have any firmware pass.
 */
async function findPublishedBuilds({
  backgroundApi: { serviceHardware },
  features,
}: OfDevice): Promise<PublishedBuild[] | undefined> {
  const told = features && (await deviceHelpers.getDeviceVerifyVersionsFromFeatures({ features }))
  if (!told) return undefined
  const versions = {
    [EFirmwareVerifyType.System]: told.firmwareVersion,
    [EFirmwareVerifyType.Bluetooth]: told.bluetoothVersion,
    [EFirmwareVerifyType.Bootloader]: told.bootloaderVersion,
  }
  const builds = await serviceHardware.fetchFirmwareVerifyHashWithCache({
    deviceType: told.deviceType,
    ...versions,
    firmwareType: told.firmwareType === EFirmwareType.BitcoinOnly ? 'btconly' : 'universal',
  })
  const isWhole = Object.entries(versions).every(([type, version]) =>
    builds.some((build) => build.type === type && build.version === version),
  )
  return isWhole && builds.length === 3 ? builds : undefined
}

/** Whether the builds that a device runs can be compared with published ones. */
export const shouldAuthenticateFirmwareByHash = async (device: OfDevice): Promise<boolean> =>
  Boolean(await findPublishedBuilds(device).catch(() => undefined))

/** Compares the builds that a device runs with those of its maker. Nothing where none are published. */
export async function verifyFirmwareHash({
  backgroundApi,
  device: { connectId, deviceType },
}: {
  backgroundApi: BackgroundApi
  /** Its certificate is known to be the maker's. */
  device: { connectId: string; deviceType: string }
}): Promise<VersionCompareResult | undefined> {
  const { serviceHardware } = backgroundApi
  const features = await serviceHardware.getFeatures({ connectId })
  const serverVerifyInfos = await findPublishedBuilds({ backgroundApi, features })
  if (!serverVerifyInfos) return undefined
  const kelvraFeatures = await serviceHardware.getKelvraFeatures({ connectId, deviceType })
  const local = parseLocalDeviceVersions({ kelvraFeatures })
  const server = parseServerVersionInfos({ serverVerifyInfos })
  const compare = (part: keyof typeof server) => {
    const { raw: remote, formatted: format, releaseUrl } = server[part]
    return { isMatch: compareDeviceVersions({ local: local[part].raw, remote }), format, releaseUrl }
  }
  const result = {
    certificate: { isMatch: true, format: kelvraFeatures.kelvra_serial_no ?? '' },
    firmware: compare('firmware'),
    bluetooth: compare('bluetooth'),
    bootloader: compare('bootloader'),
  }
  if (Object.values(result).some(({ isMatch }) => !isMatch)) {
    defaultLogger.hardware.verify.verifyFailed({ local, server })
  }
  return result
}
