/*
 * Builds the failures of a method that the device's firmware can't run, either until an update or
 * at all. The details go into `params` as well as into the text, so that the app needn't parse a
 * message.
 */
import type { EFirmwareType } from '@shared/enums/firmwareType'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError, TypedError } from './HardwareError'

/** The app's error tells the version that is required. */
export const createNeedUpgradeFirmwareHardwareError = ({
  currentVersion,
  requireVersion,
  methodName,
  firmwareType,
}: {
  /**
   * Both versions are dotted text and are passed on unchanged: with '2.4.0' here and '2.5.0'
   * required, `params` holds exactly these.
   */
  currentVersion: string
  requireVersion: string
  methodName: string
  firmwareType: EFirmwareType
}) =>
  new HardwareError(
    HardwareErrorCode.CallMethodNeedUpgradeFirmware,
    `${methodName} needs firmware ${requireVersion}, the device has ${currentVersion} (${firmwareType})`,
    { current: currentVersion, require: requireVersion, firmwareType },
  )

/**
 * Names no version, unlike the error above: there is no release to ask the user for.
 */
export const createDeviceNotSupportMethodError = (methodName: string, firmwareType: EFirmwareType) =>
  new HardwareError(
    HardwareErrorCode.DeviceNotSupportMethod,
    `${methodName} is not supported by the device (${firmwareType})`,
    { firmwareType },
  )

export const ERRORS = {
  TypedError,
  createNeedUpgradeFirmwareHardwareError,
  createDeviceNotSupportMethodError,
}
