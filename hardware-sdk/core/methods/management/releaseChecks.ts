import type { EDeviceType } from '@shared/enums/deviceType'
import type { EFirmwareType } from '@shared/enums/firmwareType'
import type { BridgeReleaseInfo, ReleaseEntry, ReleaseInfo } from '@shared/types/firmwareRelease'
import { getDeviceFirmwareVersion, getDeviceType, getFirmwareType } from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import { getLatestFirmwareField } from '../../facts/firmwareFields'
import { getBootloaderReleaseInfo } from '../../releases/bootloaderReleases'
import { checkBridge, getBridgeReleaseInfo } from '../../releases/bridge'
import {
  getBleFirmwareReleaseInfo,
  getFirmwareReleaseInfo,
  type ReleaseQuestion,
} from '../../releases/firmwareReleases'
import { findLatestRelease } from '../../releases/releaseLists'
import { anyMode, ManagementMethod } from './ManagementMethod'

type Params = {
  /** The device's own when missing. */
  firmwareType?: EFirmwareType | null
  willUpdateFirmwareVersion?: string
  checkBridgeRelease?: boolean
}

/** Compares the device with the release data. */
abstract class ReleaseCheck<Result> extends ManagementMethod<Params, Result | null> {
  override skipForceUpdateCheck = true
  override allowDeviceMode = anyMode

  protected abstract check(question: ReleaseQuestion): Result | Promise<Result>

  async run() {
    const { features } = this.device
    if (!features) return null
    const releases = await this.context.releases.read()
    const firmwareType = this.payload.firmwareType ?? getFirmwareType(features)
    return this.check({ releases, features, firmwareType })
  }

  protected askBridge({ releases, features }: ReleaseQuestion, willUpdateFirmwareVersion?: string) {
    return getBridgeReleaseInfo({
      deviceType: getDeviceType(features),
      firmwareVersions: [getDeviceFirmwareVersion(features).join('.'), willUpdateFirmwareVersion],
      changelog: releases.bridgeChangelog,
    })
  }
}

export class CheckFirmwareRelease extends ReleaseCheck<ReleaseInfo> {
  protected check = getFirmwareReleaseInfo
}

export class CheckBLEFirmwareRelease extends ReleaseCheck<ReleaseInfo> {
  protected check = getBleFirmwareReleaseInfo
}

export class CheckBootloaderRelease extends ReleaseCheck<ReleaseInfo> {
  protected check = (question: ReleaseQuestion) =>
    getBootloaderReleaseInfo({
      ...question,
      willUpdateFirmwareVersion: this.payload.willUpdateFirmwareVersion,
    })
}

export class CheckBridgeRelease extends ReleaseCheck<BridgeReleaseInfo> {
  protected check = (question: ReleaseQuestion) =>
    this.askBridge(question, this.payload.willUpdateFirmwareVersion)
}

type AllReleases = {
  firmware: ReleaseInfo
  bootloader: ReleaseInfo
  ble: ReleaseInfo
  /** Only when it was asked for, and the firmware has an update. */
  bridge?: Omit<BridgeReleaseInfo, 'releaseVersion'> & { release: string }
  features: Features
}

export class CheckAllFirmwareRelease extends ReleaseCheck<AllReleases> {
  protected check = async (question: ReleaseQuestion): Promise<AllReleases> => {
    const firmware = getFirmwareReleaseInfo(question)
    const willUpdateFirmwareVersion = firmware.release?.version.join('.')
    const hasUpdate = firmware.status === 'required' || firmware.status === 'outdated'
    const bridge =
      this.payload.checkBridgeRelease && hasUpdate
        ? await this.askBridge(question, willUpdateFirmwareVersion)
        : undefined
    return {
      firmware,
      bootloader: getBootloaderReleaseInfo({ ...question, willUpdateFirmwareVersion }),
      ble: getBleFirmwareReleaseInfo(question),
      ...(bridge && {
        bridge: {
          shouldUpdate: bridge.shouldUpdate,
          status: bridge.status,
          changelog: bridge.changelog,
          release: bridge.releaseVersion,
        },
      }),
      features: question.features,
    }
  }
}

/** Whether a model could get firmware of that type, and which. */
export class CheckFirmwareTypeAvailable extends ManagementMethod<
  { deviceType: EDeviceType; firmwareType: EFirmwareType },
  ReleaseEntry | undefined
> {
  override useDevice = false

  async run() {
    const { deviceType, firmwareType } = this.payload
    const { devices } = await this.context.releases.read()
    return findLatestRelease(devices[deviceType]?.[getLatestFirmwareField(firmwareType)] ?? [])
  }
}

export class CheckBridgeStatus extends ManagementMethod<object, boolean> {
  override useDevice = false
  run = checkBridge
}
