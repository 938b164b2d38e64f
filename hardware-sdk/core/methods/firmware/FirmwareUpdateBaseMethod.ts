/*
 * Carries images onto a device and has it install them. Subclasses gather the images first and
 * then call install(), which brings the device into its bootloader, empties the updates folder,
 * writes the files, starts the update and waits until the device is back in its normal firmware.
 * Both restarts go through the same waiting loop, which connects again and again until the device
 * answers in the wanted mode. The result is read from what the device reports afterwards, not from
 * the images that were sent.
 */
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { FirmwareUpdateTipMessage as Tip } from '@shared/enums/firmwareUpdateTipMessage'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { restartLimits, restartPauses } from '@shared/hardware/restartPauses'
import { wait } from '@shared/helpers/timingHelpers'
import { readFirmwareImage } from '../../../protocol/firmwareImage'
import { UI_REQUEST, type DeviceMode } from '../../definitions/events'
import { HardwareError } from '../../definitions/HardwareError'
import { DeviceModelToTypes } from '../../definitions/modelGroups'
import {
  getDeviceBLEFirmwareVersion,
  getDeviceBootloaderVersion,
  getDeviceFirmwareVersion,
  getDeviceType,
  getFirmwareType,
} from '../../facts/deviceFacts'
import type { Features } from '../../facts/Features'
import type { VersionNumbers } from '../../facts/versions'
import { createLog } from '../../log/coreLog'
import { isConnectionLost } from '../../session/isConnectionLost'
import { BaseMethod } from '../frame/BaseMethod'
import { readArchive } from './readArchive'
import { writeFiles, type DeviceFile } from './writeFile'

/** What the device reports after an update; empty where it tells nothing. */
export type FinalVersions = {
  firmwareVersion: string
  bleVersion: string
  bootloaderVersion: string
  firmwareType: EFirmwareType
}

/**
 * A part that is missing here is left out of the update.
 */
export type Images = {
  firmware?: Uint8Array
  ble?: Uint8Array
  bootloader?: Uint8Array
  /** An archive of what a touchscreen shows. */
  resource?: Uint8Array
}

const updatesFolder = '0:updates'
const fileNames = { firmware: 'firmware.bin', ble: 'ble-firmware.bin', bootloader: 'bootloader.bin' } as const
/** A device that restarts takes a question with it. */
const lookTimeoutMs = 3000
const log = createLog('firmwareUpdate')

/**
 * All zeros count as unknown: [0, 0, 0] gives an empty text, while [3, 2, 0] gives "3.2.0".
 */
const toText = (version: VersionNumbers) => (version.some(Boolean) ? version.join('.') : '')

/**
 * Paths in the archive are relative to the root of the device's storage: "res/version.txt" is
 * written to "0:res/version.txt".
 */
export const listResources = (resource: Uint8Array): DeviceFile[] =>
  readArchive(readFirmwareImage(resource).content).map(({ name, data }) => ({ path: `0:${name}`, data }))

/** Puts images onto a device. */
export abstract class FirmwareUpdateBaseMethod<Params extends object> extends BaseMethod<
  Params,
  FinalVersions
> {
  override useDevicePassphraseState = false
  override skipForceUpdateCheck = true
  /**
   * An update can also start on a device that already waits in its bootloader;
   * enterBootloaderMode() then has nothing to do.
   */
  override allowDeviceMode: readonly DeviceMode[] = [UI_REQUEST.BOOTLOADER, UI_REQUEST.NOT_INITIALIZE]

  /**
   * Read anew at each use, since the device reports other features after a restart. It throws when
   * there are none, so callers needn't check.
   */
  protected get features(): Features {
    const { features } = this.device
    if (!features) throw new HardwareError(HardwareErrorCode.DeviceInitializeFailed)
    return features
  }

  protected postTipMessage(message: Tip): void {
    const device = this.context.getDevice().toMessageObject()
    this.postMessage({ type: UI_REQUEST.FIRMWARE_TIP, payload: { device, data: { message } } })
  }

  /** All in one go. The device installs what it got when everything is there. */
  protected async install({ resource, ...images }: Images): Promise<FinalVersions> {
    // Unpacked before the restart, so that an archive that can't be read fails while the device
    // still runs as usual.
    const resources = resource ? listResources(resource) : []
    await this.enterBootloaderMode()
    const device = this.context.getDevice()
    // What an update that broke off left there would be installed, too.
    await this.typedCall('EmmcDirRemove', 'Success', { path: updatesFolder })
    // The folder was just removed with all its content, so it has to be made again before files
    // can go into it.
    await this.typedCall('EmmcDirMake', 'Success', { path: updatesFolder })
    // Missing images drop out here. With firmware and ble given, the list holds
    // "0:updates/firmware.bin" and "0:updates/ble-firmware.bin".
    const parts = (['firmware', 'ble', 'bootloader'] as const).flatMap((part) => {
      const data = images[part]
      return data ? [{ path: `${updatesFolder}/${fileNames[part]}`, data }] : []
    })
    await writeFiles(device, [...resources, ...parts], (progress) =>
      this.postMessage({
        type: UI_REQUEST.FIRMWARE_PROGRESS,
        payload: { device: device.toMessageObject(), progress, progressType: 'transferData' },
      }),
    )
    // Must come after the last file, because the device installs what the folder holds at this
    // moment.
    await this.startEmmcFirmwareUpdate()
    const features = await this.waitForRestart({ isInBootloader: false, limitMs: restartLimits.toFirmware })
    if (!features) {
      const seconds = restartLimits.toFirmware / 1000
      throw new HardwareError(HardwareErrorCode.DeviceNotFound, `Device not reconnected within ${seconds}s`)
    }
    return {
      firmwareVersion: toText(getDeviceFirmwareVersion(features)),
      bleVersion: toText(getDeviceBLEFirmwareVersion(features)),
      bootloaderVersion: toText(getDeviceBootloaderVersion(features)),
      firmwareType: getFirmwareType(features),
    }
  }

  private async enterBootloaderMode(): Promise<void> {
    // Skips the tips and the pause as well.
    if (this.features.bootloader_mode) return
    // Asked before the restart, while the features are still those of the running firmware.
    const hasTouchscreen = DeviceModelToTypes.model_havra.includes(getDeviceType(this.features))
    this.postTipMessage(Tip.AutoRebootToBootloader)
    await this.typedCall('DeviceBackToBoot', 'Success')
    this.postTipMessage(Tip.GoToBootloaderSuccess)
    if (!(await this.waitForRestart({ isInBootloader: true, limitMs: restartLimits.toBootloader }))) {
      throw new HardwareError(HardwareErrorCode.FirmwareUpdateAutoEnterBootFailure)
    }
    await wait(hasTouchscreen ? restartPauses.inBootloaderWithTouchscreen : restartPauses.inBootloader)
  }

  private async startEmmcFirmwareUpdate(): Promise<void> {
    try {
      await this.typedCall('FirmwareUpdateEmmc', 'Success', { path: updatesFolder, reboot_on_success: true })
    } catch (error) {
      // It restarts into what it got. Whether it did, its versions tell.
      if (!isConnectionLost(error)) throw error
    }
    this.postTipMessage(Tip.FirmwareUpdating)
  }

  /** One look after the other: each ends the connection of the one before. Nothing when the time is over. */
  private async waitForRestart({
    isInBootloader,
    limitMs,
  }: {
    isInBootloader: boolean
    limitMs: number
  }): Promise<Features | undefined> {
    const device = this.context.getDevice()
    // The limit is checked before each look, not during one, so the last look may end somewhat
    // after it.
    const endsAt = performance.now() + limitMs
    while (performance.now() < endsAt) {
      await wait(restartPauses.beforeLook)
      // Stands outside the try: inside, the catch would take a cancelled call for a device that
      // isn't back yet and go on looking.
      this.abortController?.signal.throwIfAborted()
      try {
        await device.acquire({ isRestarted: true })
        const features = await device.initialize({ timeoutMs: lookTimeoutMs })
        // An answer in the other mode means that the restart is still to come or not yet over, so
        // the loop looks again.
        if (Boolean(features.bootloader_mode) === isInBootloader) return features
      } catch (error) {
        log.debug('not back yet', error instanceof Error ? error.message : String(error))
      }
    }
    return undefined
  }
}
