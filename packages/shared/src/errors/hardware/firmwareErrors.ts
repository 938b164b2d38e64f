/*
 * Error classes for firmware that is too old, defective or withheld, and for updates that can't
 * start or finish. The rows are handed to defineHardwareError, which combines them with the
 * caller's props. Several set reconnect, which ends up true on each such error. One row leaves out
 * the code and one the message, and in both cases the caller's value is what remains.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { ECustomKelvraHardwareError } from '../ECustomKelvraHardwareError'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

export class FirmwareVersionTooLow extends defineHardwareError({
  code: HardwareErrorCode.CallMethodNeedUpgradeFirmware,
  message: 'FirmwareVersionTooLow',
  key: ETranslations.hardware_version_need_upgrade_error,
  // With require '2.1.0' the info is { version: '2.1.0' }; without it the version is an empty
  // string. Because toInfo is set, the caller's other props are dropped before the defaults are
  // filled in: message, key, autoToast, payload, and also an info of the caller's own.
  toInfo: (params) => ({ version: params?.require ?? '' }),
}) {}

export class NeedFirmwareUpgradeFromWeb extends defineHardwareError({
  code: ECustomKelvraHardwareError.NeedFirmwareUpgradeFromWeb,
  message: 'NeedFirmwareUpgradeFromWeb',
  key: ETranslations.update_update_in_official_web_tool_desc_copy,
}) {}

/**
 * Without a key in the row, the user's text depends on what the caller passes; the default message
 * is not marked as one to show.
 */
export class UseDesktopToUpdateFirmware extends defineHardwareError({
  code: HardwareErrorCode.UseDesktopToUpdateFirmware,
  message: 'UseDesktopToUpdateFirmware',
}) {}

export class NewFirmwareUnRelease extends defineHardwareError({
  code: HardwareErrorCode.NewFirmwareUnRelease,
  message: 'NewFirmwareUnRelease',
  key: ETranslations.hardware_str_not_supported_by_hardware_wallets,
  reconnect: true,
}) {}

export class NewFirmwareForceUpdate extends defineHardwareError({
  code: HardwareErrorCode.NewFirmwareForceUpdate,
  message: 'NewFirmwareForceUpdate',
  key: ETranslations.hardware_need_force_upgrade_firmware,
}) {}

export class DefectiveFirmware extends defineHardwareError({
  code: HardwareErrorCode.DefectiveFirmware,
  message: 'DefectiveFirmware',
  key: ETranslations.hardware_defective_firmware_error,
}) {}

/**
 * There is no default message, so message stays undefined in the normalized props unless the
 * caller gives one. The key still supplies a text.
 */
export class FirmwareUpdateBatteryTooLow extends defineHardwareError({
  code: ECustomKelvraHardwareError.FirmwareUpdateBatteryTooLow,
  key: ETranslations.update_insufficient_battery_power,
}) {}

export class FirmwareUpdateLimitOneDevice extends defineHardwareError({
  code: HardwareErrorCode.FirmwareUpdateLimitOneDevice,
  message: 'FirmwareUpdateLimitOneDevice',
  key: ETranslations.hardware_only_one_device_can_be_connected_desc,
  reconnect: true,
}) {}

/**
 * The toast is on by default, and a caller can turn it off with autoToast: false. reconnect can't
 * be turned off that way, since it is assigned after the props are read.
 */
export class FirmwareUpdateManuallyEnterBoot extends defineHardwareError({
  code: HardwareErrorCode.FirmwareUpdateManuallyEnterBoot,
  message: 'FirmwareUpdateManuallyEnterBoot',
  key: ETranslations.hardware_manually_enter_boot,
  autoToast: true,
  reconnect: true,
}) {}

export class FirmwareUpdateAutoEnterBootFailure extends defineHardwareError({
  code: HardwareErrorCode.FirmwareUpdateAutoEnterBootFailure,
  message: 'FirmwareUpdateAutoEnterBootFailure',
  key: ETranslations.hardware_enter_boot_failure,
  reconnect: true,
}) {}

export class FirmwareDownloadFailed extends defineHardwareError({
  code: HardwareErrorCode.FirmwareUpdateDownloadFailed,
  message: 'FirmwareDownloadFailed',
  key: ETranslations.hardware_firmware_download_error,
  reconnect: true,
}) {}

export class FirmwareDowngradeNotAllowedError extends defineHardwareError({
  code: HardwareErrorCode.FirmwareDowngradeNotAllowed,
  message: 'FirmwareDowngradeNotAllowed',
  key: ETranslations.device_firmware_upgrade_disallow_downgrade,
}) {}

/**
 * The code names the failed file write, not the interruption, so handlers by code must look for
 * EmmcFileWriteFirmwareError.
 */
export class FirmwareUpdateTransferInterruptedError extends defineHardwareError({
  code: HardwareErrorCode.EmmcFileWriteFirmwareError,
  message: 'FirmwareUpdateTransferInterruptedError',
  key: ETranslations.firmware_update_error_transfer_interrupted,
}) {}

/**
 * Leaves out the code on purpose of keeping the caller's: made with { code: 1 }, the error has
 * code 1. Adding a code to this row would overwrite it.
 */
export class FirmwareUpdateVersionMismatchError extends defineHardwareError({
  message: 'FirmwareUpdateVersionMismatch',
  key: ETranslations.global_version_mismatch,
}) {}
