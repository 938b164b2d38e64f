/*
 * Finds out whether a hardware device has newer firmware and holds the workflow that installs it.
 * The light check looks only for a device waiting in its bootloader, at intervals kept by
 * detectMap, and tells screens by an event. The full check asks the SDK for releases, completes
 * the features a bootloader leaves out, and turns the answer into one description each for
 * firmware, Bluetooth and bootloader, along with the phases an update will go through.
 */
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import { isHardwareErrorByCode } from '@chains/base/hardware/isHardwareErrorByCode'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { detectMap } from './detectMap'
import {
  checkBootloaderRelease,
  describeBleUpdate,
  describeFirmwareUpdate,
  hasAnyUpgrade,
} from './evaluateRelease'
import { retryUpdateTask } from './workflow/retryUpdateTask'
import { startUpdateWorkflow, startUpdateWorkflowV2 } from './workflow/startUpdateWorkflow'
import { UpdateWorkflow } from './workflow/UpdateWorkflow'

type ById = { connectId: string }

type ReleaseQuestion = ById & {
  /** The device's own when missing. */
  firmwareType?: EFirmwareType
  /** Waits for what others do with the device, and shows nothing when it fails. */
  silentMode?: boolean
}

/**
 * Errors that only mean that the device isn't there at the moment. The check in the background
 * passes over them in silence.
 */
const outOfReach = [
  Code.DeviceNotFound,
  Code.BleTimeoutError,
  Code.BleConnectedError,
  Code.BleDeviceDisconnected,
] as const

/** Whether there is newer firmware for a device, and how it gets there. */
export class ServiceFirmwareUpdate extends ServiceBase {
  readonly workflow = new UpdateWorkflow()

  startUpdateWorkflow = this.forScreens(startUpdateWorkflow)
  startUpdateWorkflowV2 = this.forScreens(startUpdateWorkflowV2)
  retryUpdateTask = this.forScreens(retryUpdateTask)

  /** The user leaves a running update: its workflow fails, and the device stops. */
  @backgroundMethod()
  async exitUpdateWorkflow(): Promise<void> {
    // The device is told to cancel only when there was a workflow to leave, so a stray call
    // doesn't disturb whatever else it is doing.
    if (this.workflow.exit()) await this.backgroundApi.serviceHardware.cancel()
  }

  /** A device that waits in its bootloader does nothing else. */
  async checkDeviceIsBootloaderMode({
    connectId,
    allowEmptyConnectId,
    featuresCache,
  }: ById & { allowEmptyConnectId?: boolean; featuresCache?: DeviceFeatures }): Promise<{
    isBootloaderMode: boolean
    features?: DeviceFeatures
    /** Nobody knows then. */
    error?: unknown
  }> {
    try {
      // Features handed in by the caller are used as they are, and the device isn't asked then.
      const features =
        featuresCache ??
        (await this.backgroundApi.serviceHardware.getFeaturesWithoutCache({
          connectId,
          params: { detectBootloaderDevice: true, allowEmptyConnectId },
          silentMode: true,
        }))
      return { isBootloaderMode: features.bootloader_mode === true, features }
    } catch (error) {
      // This one error is an answer in itself: the device is in its bootloader, though its
      // features remain unknown. Any other is handed back and not thrown, so the caller decides
      // whether it matters.
      return isHardwareErrorByCode({ error, code: Code.DeviceDetectInBootloaderMode })
        ? { isBootloaderMode: true }
        : { isBootloaderMode: false, error }
    }
  }

  /** For the device of the wallet that is shown. */
  @backgroundMethod()
  async detectActiveAccountFirmwareUpdates({ connectId }: Partial<ById>): Promise<void> {
    if (!connectId || !(await detectMap.shouldDetect({ connectId }))) return
    // Noted before the device is asked, so an attempt that fails counts as well and a device out
    // of reach isn't tried again right away.
    await detectMap.updateLastDetectAt({ connectId })
    const compatibleId = await this.backgroundApi.serviceHardware.getCompatibleConnectId({
      connectId,
      hardwareCallContext: EHardwareCallContext.BACKGROUND_TASK,
    })
    const { isBootloaderMode, error } = await this.checkDeviceIsBootloaderMode({ connectId: compatibleId })
    // A device that can't be reached ends here quietly: isBootloaderMode is false along with any
    // error, so no event follows. Other errors are passed on.
    if (error && !isHardwareErrorByCode({ error, code: outOfReach })) throw error
    if (isBootloaderMode) {
      appEventBus.emit(EAppEventBusNames.ShowFirmwareUpdateFromBootloaderMode, { connectId })
    }
  }

  /** For developers: the device is looked at again at once. */
  @backgroundMethod()
  async resetShouldDetectTimeCheck({ connectId }: ById): Promise<void> {
    await detectMap.resetLastDetectAt({ connectId })
  }

  /** What the SDK makes of the maker's releases. */
  async baseCheckAllFirmwareRelease({ connectId, firmwareType, silentMode = false }: ReleaseQuestion) {
    const { localDb, serviceHardware } = this.backgroundApi
    const sdk = await serviceHardware.getSDKInstance({ connectId })
    // Without an argument it asks for the type the caller wanted, which may be none; the second
    // check below names one of its own.
    const check = (type = firmwareType) =>
      convertDeviceResponse(
        () => sdk.checkAllFirmwareRelease(connectId, { firmwareType: type, isSilent: silentMode }),
        { silentMode },
      )
    const found = await check()
    // Goes on only for a device in its bootloader that doesn't name its firmware's vendor. No
    // answer, a device in normal mode or a known vendor are returned as found.
    if (!found?.features.bootloader_mode || found.features.fw_vendor) return found
    // The bootloader doesn't tell the type of the firmware: what the device said before counts.
    const { fw_vendor, capabilities } = (await localDb.getDeviceByQuery({ connectId }))?.featuresInfo ?? {}
    // For a device that isn't in the database both fields become undefined, and the type is judged
    // without them.
    const features = { ...found.features, fw_vendor, capabilities }
    const isBitcoinOnly = await deviceHelpers.isBtcOnlyFirmware({ features })
    // The first check ran without a type. If the stored features now say Bitcoin-only, its
    // releases may be for the wrong firmware, so it is run again with that type. A type named by
    // the caller always wins, and then the first answer stays.
    const releases = isBitcoinOnly && !firmwareType ? await check(EFirmwareType.BitcoinOnly) : found
    // The completed features replace those of the SDK, so the descriptions built from this result
    // see the vendor too. If the second check found nothing, nothing is returned.
    return releases && { ...releases, features }
  }

  /** Nothing when the device doesn't tell what it is. */
  @backgroundMethod()
  async checkAllFirmwareRelease({
    connectId: originalConnectId,
    skipCancel,
    firmwareType,
  }: ById & {
    skipCancel?: boolean
    firmwareType?: EFirmwareType
  }): Promise<FirmwareReleaseResult | undefined> {
    const { serviceHardware, serviceHardwareUI } = this.backgroundApi
    // From here on the device goes by this id, also in detectMap. The caller's own is only handed
    // back in the result.
    const connectId = await serviceHardware.getCompatibleConnectId({ connectId: originalConnectId })
    const releases = await serviceHardwareUI.withHardwareProcessing(
      () => this.baseCheckAllFirmwareRelease({ connectId, firmwareType }),
      {
        deviceParams: { dbDevice: { connectId } },
        hideCheckingDeviceLoading: true,
        skipDeviceCancel: skipCancel,
      },
    )
    if (!releases) return undefined
    const { features } = releases
    // Each release is given the features next to it, as both descriptions are drawn from a single
    // payload. Neither needs the other, so they are made side by side.
    const [firmware, ble] = await Promise.all([
      describeFirmwareUpdate({ connectId, releasePayload: { ...releases.firmware, features } }),
      describeBleUpdate({ connectId, releasePayload: { ...releases.ble, features } }),
    ])
    await detectMap.updateInfo({ connectId, info: firmware })
    await detectMap.updateInfo({ connectId, info: ble })
    // Has to wait for the firmware's description, which is part of what it judges by.
    const bootloader = await checkBootloaderRelease({
      connectId,
      features,
      firmwareUpdateInfo: firmware,
      bootloaderReleasePayload: releases.bootloader,
    })
    const updateInfos = { firmware, ble, bootloader }
    // The order here becomes the order of totalPhase. With upgrades for Bluetooth and the
    // bootloader but none for the firmware, that is "bootloader", then "ble".
    const phases = ['bootloader', 'firmware', 'ble'] as const
    return {
      updateInfos,
      deviceType: await deviceHelpers.getDeviceTypeFromFeatures({ features }),
      features,
      isBootloaderMode: features.bootloader_mode === true,
      updatingConnectId: connectId,
      originalConnectId,
      totalPhase: phases.filter((phase) => updateInfos[phase].hasUpgrade),
      hasUpgrade: await hasAnyUpgrade(updateInfos),
    }
  }
}
