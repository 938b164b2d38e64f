/*
 * Updates firmware, ble, bootloader and resources of an Ulvo in a single install(). Device type
 * and bootloader version are checked first, then all images are gathered, and the device restarts
 * after that. For each part an image of the caller's goes before the release data. A firmware, ble
 * or bootloader that the caller names neither by image nor by version is left out, whereas
 * resources are looked up in any case.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { FirmwareUpdateTipMessage as Tip } from '@shared/enums/firmwareUpdateTipMessage'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'
import { getDeviceBootloaderVersion, getDeviceType, getFirmwareType } from '../../facts/deviceFacts'
import { isAtLeast, type VersionNumbers } from '../../facts/versions'
import { getBootloaderResource } from '../../releases/bootloaderReleases'
import { getSysResourcesLatestRelease } from '../../releases/firmwareReleases'
import { validateParams } from '../frame/validateParams'
import { checkImage, downloadFirmware, downloadImage } from './downloadImage'
import { FirmwareUpdateBaseMethod, type Images } from './FirmwareUpdateBaseMethod'
import { toDownloadError } from './toDownloadError'

/** Older ones know no updates from files. */
const minBootloader = '2.0.0'

type Params = {
  /** A version names a release. An image of the caller's goes before it. */
  firmwareVersion?: VersionNumbers
  firmwareBinary?: Uint8Array
  bleVersion?: VersionNumbers
  bleBinary?: Uint8Array
  bootloaderVersion?: VersionNumbers
  bootloaderBinary?: Uint8Array
  resourceBinary?: Uint8Array
  /** Also resources that the device has. */
  forcedUpdateRes?: boolean
  /** The device's own when missing. */
  firmwareType?: EFirmwareType
  platform?: string
}

/** Updates all of an Ulvo in one go. */
export class FirmwareUpdateV3 extends FirmwareUpdateBaseMethod<Params> {
  init(): void {
    validateParams(this.payload, [
      ...['firmwareVersion', 'bleVersion', 'bootloaderVersion'].map((name) => ({
        name,
        type: 'array' as const,
      })),
      ...['firmwareBinary', 'bleBinary', 'bootloaderBinary', 'resourceBinary'].map((name) => ({
        name,
        type: 'buffer' as const,
      })),
      { name: 'forcedUpdateRes', type: 'boolean' },
      { name: 'firmwareType', type: 'string' },
      { name: 'platform', type: 'string' },
    ])
  }

  async run() {
    this.validateDeviceAndVersion()
    const images = await this.gather()
    // Resources alone are no update here. A call without parameters may still have fetched some,
    // and it ends at this point, before the device restarts.
    if (!images.firmware && !images.ble && !images.bootloader) {
      throw new HardwareError(HardwareErrorCode.FirmwareUpdateDownloadFailed, 'No firmware to update')
    }
    return this.install(images)
  }

  private validateDeviceAndVersion(): void {
    const { features } = this.device
    // Throws each time, so the checks below need no return: the first one that fails ends the
    // method.
    const refuse = (reason: string) => {
      throw new HardwareError(HardwareErrorCode.RuntimeError, reason)
    }
    const type = getDeviceType(features)
    // Has to stand before the next check, which an unknown type would fail as well, but with a
    // message that misleads.
    if (type === EDeviceType.Unknown) refuse('unknown device type')
    if (type !== EDeviceType.Ulvo) refuse('only ulvo device is supported')
    const bootloader = getDeviceBootloaderVersion(features).join('.')
    // A bootloader 1.9.0 is refused, 2.0.0 is enough.
    if (!isAtLeast(bootloader, minBootloader)) refuse('bootloader version needs to be updated')
  }

  private async gather(): Promise<Images> {
    const { payload, features } = this
    this.postTipMessage(Tip.StartDownloadFirmware)
    try {
      const releases = await this.context.releases.read()
      const question = { releases, features, firmwareType: payload.firmwareType ?? getFirmwareType(features) }
      // With neither an image nor a version the result is undefined, and install() skips the part.
      // The newest release is not a fallback here, unlike in FirmwareUpdateV2.
      const find = (updateType: 'firmware' | 'ble', binary?: Uint8Array, version?: VersionNumbers) => {
        if (binary) return checkImage(binary)
        return version && downloadFirmware({ ...question, updateType, version })
      }
      const download = (part: 'resource' | 'boot', place: string | undefined) =>
        place ? downloadImage(place, { features, part }) : undefined
      const { forcedUpdateRes, resourceBinary, bootloaderBinary } = payload
      // The awaits run one after the other in the order of the fields, so the first failure also
      // spares the downloads after it.
      const images = {
        resource: resourceBinary
          ? checkImage(resourceBinary)
          : await download('resource', getSysResourcesLatestRelease({ ...question, forcedUpdateRes })),
        firmware: await find('firmware', payload.firmwareBinary, payload.firmwareVersion),
        ble: await find('ble', payload.bleBinary, payload.bleVersion),
        bootloader: bootloaderBinary
          ? checkImage(bootloaderBinary)
          : payload.bootloaderVersion && (await download('boot', getBootloaderResource(question))),
      }
      this.postTipMessage(Tip.FinishDownloadFirmware)
      return images
    } catch (error) {
      // Damaged images of the caller's and failed downloads leave by the same way, so both reach
      // the caller as the same kind of error.
      throw toDownloadError(error)
    }
  }
}
