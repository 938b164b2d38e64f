/*
 * Updates one part of a device, named by updateType, or its bootloader when isUpdateBootloader is
 * set. The release data is read once and travels with the features and the firmware type as one
 * question through all steps. Each check that can refuse the update, and each download, comes
 * before install(), because that is where the device restarts. Firmware for some touchscreen
 * devices brings its resources along in the same update.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { FirmwareUpdateTipMessage as Tip } from '@shared/enums/firmwareUpdateTipMessage'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../../definitions/HardwareError'
import { DeviceModelToTypes } from '../../definitions/modelGroups'
import {
  getDeviceBootloaderVersion,
  getDeviceFirmwareVersion,
  getDeviceType,
  getFirmwareType,
} from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import type { UpdateType } from '../../facts/firmwareFields'
import { compareVersions, isAtLeast, type VersionNumbers } from '../../facts/versions'
import {
  getInfo,
  getSysResourcesLatestRelease,
  listReleases,
  type ReleaseQuestion,
} from '../../releases/firmwareReleases'
import { findLatestRelease } from '../../releases/releaseLists'
import { validateParams } from '../frame/validateParams'
import { checkImage, downloadFirmware, downloadImage } from './downloadImage'
import { FirmwareUpdateBaseMethod, type Images } from './FirmwareUpdateBaseMethod'
import { toDownloadError } from './toDownloadError'

type Params = {
  updateType: UpdateType
  /** The newest release when missing. */
  version?: VersionNumbers
  /** Goes before the release data. */
  binary?: Uint8Array
  /** Also resources that the device has. */
  forcedUpdateRes?: boolean
  /** Only that, where it is an update of its own. */
  isUpdateBootloader?: boolean
  platform: string
  /** The device's own when missing. */
  firmwareType?: EFirmwareType
}

/** Such a device doesn't restart into its bootloader by itself. */
export const isEnteredManuallyBoot = (features: Features, updateType: UpdateType): boolean => {
  const type = getDeviceType(features)
  if (type === EDeviceType.Zelk) return true
  // The version numbers are joined for the comparison: [1, 8, 3] becomes "1.8.3", the one
  // bootloader of a Tarnel this applies to.
  const bootloader = getDeviceBootloaderVersion(features).join('.')
  return updateType === 'firmware' && type === EDeviceType.Tarnel && bootloader === '1.8.3'
}

/**
 * The firmware on the device decides, not the one to be installed: 3.2.0 qualifies, 3.1.9 doesn't.
 */
export const isSupportResourceUpdate = (features: Features, updateType: UpdateType): boolean =>
  updateType === 'firmware' &&
  DeviceModelToTypes.model_havra.includes(getDeviceType(features)) &&
  isAtLeast(getDeviceFirmwareVersion(features).join('.'), '3.2.0')

/** Updates one firmware of a device of any model. */
export class FirmwareUpdateV2 extends FirmwareUpdateBaseMethod<Params> {
  init(): void {
    validateParams(this.payload, [
      { name: 'updateType', type: 'string' },
      { name: 'version', type: 'array' },
      { name: 'binary', type: 'buffer' },
      { name: 'forcedUpdateRes', type: 'boolean' },
      { name: 'isUpdateBootloader', type: 'boolean' },
      { name: 'platform', type: 'string', required: true },
      { name: 'firmwareType', type: 'string' },
    ])
    // The list above doesn't mark updateType as required, so a missing or empty one is refused
    // here with a message of its own.
    if (!this.payload.updateType) {
      throw new HardwareError(HardwareErrorCode.CallMethodInvalidParameter, 'updateType is required')
    }
  }

  async run() {
    const { features, payload } = this
    const releases = await this.context.releases.read()
    const question = { releases, features, firmwareType: payload.firmwareType ?? getFirmwareType(features) }
    // Outside the try of gather(), so its error code reaches the caller unchanged.
    this.checkVersionForCopyHavraResource(question)
    const images = await this.gather(question)
    // A device that the user has already brought into its bootloader passes. Others of this kind
    // are refused before install() would send them a restart.
    if (!features.bootloader_mode && isEnteredManuallyBoot(features, payload.updateType)) {
      throw new HardwareError(HardwareErrorCode.FirmwareUpdateManuallyEnterBoot)
    }
    return this.install(images)
  }

  /** Some releases bring more than fits through the air. */
  private checkVersionForCopyHavraResource(question: ReleaseQuestion): void {
    const { updateType, version, platform } = this.payload
    const { features } = question
    // Without release information or without a range, both ends are undefined and the check below
    // lets the update pass.
    const [min, limit] = getInfo({ ...question, updateType })?.fullResourceRange ?? []
    const isConcerned =
      getDeviceType(features) === EDeviceType.Havra && updateType === 'firmware' && platform !== 'desktop'
    if (!isConcerned || !min || !limit || !version) return
    // With a range of 3.0.0 to 4.0.0, going from 2.9.0 to 4.0.0 is refused. From 3.0.0 to 4.0.0 or
    // from 2.9.0 to 3.9.0 is allowed.
    const isBelow = compareVersions(getDeviceFirmwareVersion(features).join('.'), min) < 0
    if (isBelow && isAtLeast(version.join('.'), limit)) {
      throw new HardwareError(HardwareErrorCode.UseDesktopToUpdateFirmware)
    }
  }

  private async gather(question: ReleaseQuestion): Promise<Images> {
    const { updateType, version, binary, isUpdateBootloader, forcedUpdateRes } = this.payload
    const { features } = question
    this.postTipMessage(Tip.StartDownloadFirmware)
    // The caller's image wins over everything else, even with isUpdateBootloader set; it is then
    // installed as the bootloader.
    const find = async () => {
      if (binary) return checkImage(binary)
      if (!isUpdateBootloader) return downloadFirmware({ ...question, updateType, version })
      // The newest release that brings a bootloader counts, which needn't be the newest release of
      // all.
      const release = findLatestRelease(
        listReleases(question).filter(({ bootloaderResource }) => bootloaderResource),
      )
      return downloadImage(release?.bootloaderResource ?? '', { features, part: 'boot' })
    }
    try {
      const image = await find()
      // False or undefined when no resources are due; spreading either into the images below adds
      // no entry.
      const resource =
        !isUpdateBootloader &&
        isSupportResourceUpdate(features, updateType) &&
        getSysResourcesLatestRelease({ ...question, forcedUpdateRes })
      const images = {
        [isUpdateBootloader ? 'bootloader' : updateType]: image,
        ...(resource && { resource: await downloadImage(resource, { features, part: 'resource' }) }),
      }
      this.postTipMessage(Tip.FinishDownloadFirmware)
      return images
    } catch (error) {
      throw toDownloadError(error)
    }
  }
}
