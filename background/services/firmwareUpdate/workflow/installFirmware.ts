/*
 * Installs firmware on the device and checks the outcome. Each of the three updating functions
 * shows its progress, sends its SDK call through callDevice and hands the versions the device
 * reports to verifyVersions, which throws when they aren't the wanted ones. One does all parts in
 * a single call, while the other two install one part at a time. A function that resolves after
 * its call has thus had the result compared, not just the call answered.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { firmwareUpdateResultVerifyAtom, firmwareUpdateStepInfoAtom } from '@background/states/atoms'
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import { isValidVersion, toVersionNumbers } from '@hardware-sdk/core/facts/versions'
import type { HardwareSDK, SdkResponse } from '@hardware-sdk/core/HardwareSDK'
import type { FinalVersions } from '@hardware-sdk/core/methods/firmware/FirmwareUpdateBaseMethod'
import { EDeviceType } from '@shared/enums/deviceType'
import { EFirmwareUpdateSteps } from '@shared/enums/firmwareUpdateSteps'
import { FirmwareUpdateVersionMismatchError } from '@shared/errors'
import { restartPauses } from '@shared/hardware/restartPauses'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { wait } from '@shared/helpers/timingHelpers'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { InstallingTarget } from '@shared/types/firmwareUpdateProgress'
import type { FirmwareReleaseResult, FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'
import { readFirmwareFlags } from '../../devSetting/readFirmwareFlags'

type Update = { backgroundApi: BackgroundApi; releaseResult: FirmwareReleaseResult }

const platform = platformEnv.symbol ?? 'web'

/**
 * Gives undefined for a version that is missing or can't be read, so toVersionNumbers never meets
 * one.
 */
const toNumbers = (version: string | undefined) =>
  isValidVersion(version) ? toVersionNumbers(version) : undefined

export async function showInstalling(installingTarget: InstallingTarget): Promise<void> {
  await firmwareUpdateStepInfoAtom.set({
    step: EFirmwareUpdateSteps.installing,
    payload: { installingTarget },
  })
}

/** Who closes the device's question ends this try, not the update. */
async function callDevice(
  { backgroundApi: { serviceHardware, serviceHardwareUI }, releaseResult }: Update,
  call: (sdk: HardwareSDK, connectId: string) => Promise<SdkResponse<FinalVersions>>,
): Promise<FinalVersions> {
  // The same id picks the SDK instance, goes into the call and names the device for the UI.
  const connectId = releaseResult.updatingConnectId
  return serviceHardwareUI.withHardwareProcessing(
    async () => {
      const sdk = await serviceHardware.getSDKInstance({ connectId })
      return convertDeviceResponse(() => call(sdk, connectId))
    },
    { deviceParams: { dbDevice: { connectId } }, hideCheckingDeviceLoading: true },
  )
}

/** What counts is what the device runs in the end. */
async function verifyVersions(final: FinalVersions, wanted: Partial<FinalVersions>): Promise<void> {
  // Stored before the comparison, so the versions found are there to show even when the mismatch
  // is thrown.
  await firmwareUpdateResultVerifyAtom.set({
    finalFirmwareVersion: final.firmwareVersion,
    finalBleVersion: final.bleVersion,
    finalBootloaderVersion: final.bootloaderVersion,
  })
  await wait(restartPauses.afterSession)
  // Parts without a valid wanted version are skipped. The others must match as text: with 4.1.0
  // wanted, 4.0.9 fails, and so does 4.2.0.
  const isOther = (['firmwareVersion', 'bleVersion', 'bootloaderVersion'] as const).some(
    (part) => isValidVersion(wanted[part]) && wanted[part] !== final[part],
  )
  // An undefined type means that no edition was asked for, so whatever the device reports will do.
  const isOtherType = wanted.firmwareType !== undefined && wanted.firmwareType !== final.firmwareType
  if (isOther || isOtherType) throw new FirmwareUpdateVersionMismatchError()
}

/** All in one go, which only an Ulvo can. */
export async function updatingFirmwareV3(update: Update): Promise<void> {
  const { firmware, ble, bootloader } = update.releaseResult.updateInfos
  // Undefined for a part without an upgrade, which leaves it out of the request and out of the
  // check.
  const find = ({ hasUpgrade, toVersion }: FirmwareUpdateInfo) => (hasUpgrade ? toVersion : undefined)
  const wanted = {
    firmwareVersion: find(firmware),
    bleVersion: find(ble),
    bootloaderVersion: find(bootloader),
    firmwareType: firmware.hasUpgrade ? firmware.toFirmwareType : undefined,
  }
  // No phase is named, since all parts go in one call.
  await showInstalling({})
  const final = await callDevice(update, (sdk, connectId) =>
    sdk.firmwareUpdateV3(connectId, {
      platform,
      firmwareVersion: toNumbers(wanted.firmwareVersion),
      bleVersion: toNumbers(wanted.bleVersion),
      bootloaderVersion: toNumbers(wanted.bootloaderVersion),
      firmwareType: firmware.toFirmwareType,
    }),
  )
  await verifyVersions(final, wanted)
}

/** The main firmware, or that of Bluetooth. */
export async function updatingFirmware(update: Update, updateInfo: FirmwareUpdateInfo): Promise<void> {
  const { firmwareType: component, toVersion, toFirmwareType } = updateInfo
  // Anything but ble is sent as main firmware. The value also makes the key for the check below,
  // so ble is compared as bleVersion and firmware as firmwareVersion.
  const updateType = component === 'ble' ? 'ble' : 'firmware'
  const { forceUpdateResEvenSameVersion } = await readFirmwareFlags()
  await showInstalling({
    totalPhase: update.releaseResult.totalPhase,
    currentPhase: component,
    updateInfo,
  })
  // The work is passed as a callback because callDevice gets the SDK instance inside its hardware
  // processing.
  const final = await callDevice(update, (sdk, connectId) =>
    sdk.firmwareUpdateV2(connectId, {
      updateType,
      forcedUpdateRes: forceUpdateResEvenSameVersion,
      version: toNumbers(toVersion),
      platform,
      firmwareType: toFirmwareType,
    }),
  )
  // An info made by describeBleUpdate has no toFirmwareType, so for Bluetooth the edition isn't
  // compared.
  await verifyVersions(final, { [`${updateType}Version`]: toVersion, firmwareType: toFirmwareType })
}

export async function updatingBootloader(update: Update, updateInfo: FirmwareUpdateInfo): Promise<void> {
  const { deviceType, totalPhase, updateInfos } = update.releaseResult
  // Returns before anything is shown or sent to the device.
  if (deviceType === EDeviceType.Unknown) return
  await showInstalling({ totalPhase, currentPhase: 'bootloader', updateInfo })
  // A Havra has a call of its own for this. Other models take the firmware call with
  // isUpdateBootloader set, and the edition comes from the main firmware's info, as
  // checkBootloaderRelease puts none in the bootloader's.
  const final = await callDevice(update, (sdk, connectId) =>
    isHavraDevice(deviceType)
      ? sdk.deviceUpdateBootloader(connectId)
      : sdk.firmwareUpdateV2(connectId, {
          updateType: 'firmware',
          platform,
          isUpdateBootloader: true,
          firmwareType: updateInfos.firmware.toFirmwareType,
        }),
  )
  // Just the bootloader is compared, as the other parts weren't asked to change.
  await verifyVersions(final, { bootloaderVersion: updateInfo.toVersion })
}
