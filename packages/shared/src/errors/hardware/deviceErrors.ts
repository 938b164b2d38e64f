/*
 * Error classes for finding, identifying and connecting to a device. Each row supplies the fixed
 * code and the default texts, and defineHardwareError does the rest. Callers can pass their own
 * message or key, but not another code.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

export class SelectDeviceError extends defineHardwareError({
  code: HardwareErrorCode.SelectDevice,
  message: 'SelectDeviceError',
  key: ETranslations.update_ensure_one_usb_device_connected,
}) {}

export class DeviceNotSame extends defineHardwareError({
  code: HardwareErrorCode.DeviceCheckDeviceIdError,
  message: 'DeviceNotSame',
  key: ETranslations.hardware_device_information_is_inconsistent_it_may_be_caused_by_device_reset,
}) {}

export class DeviceInitializeFailed extends defineHardwareError({
  code: HardwareErrorCode.DeviceInitializeFailed,
  message: 'DeviceInitializeFailed',
  key: ETranslations.hardware_connect_timeout_error,
}) {}

/**
 * Has no default key, so the error carries one only when the caller passes it.
 */
export class DeviceDetectInBootloaderMode extends defineHardwareError({
  code: HardwareErrorCode.DeviceDetectInBootloaderMode,
  message: 'DeviceDetectInBootloaderMode',
}) {}

export class ConnectTimeoutError extends defineHardwareError({
  code: HardwareErrorCode.PollingTimeout,
  message: 'ConnectTimeoutError',
  key: ETranslations.global_connection_failed_help_text,
}) {}

/**
 * Stands for PollingStop; PollingTimeout belongs to ConnectTimeoutError, so a check on one code
 * doesn't cover the other.
 */
export class ConnectPollingStopError extends defineHardwareError({
  code: HardwareErrorCode.PollingStop,
  message: 'ConnectPollingStopError',
  key: ETranslations.feedback_hw_polling_time_out,
}) {}

/**
 * reconnect is set on the instance after construction, whatever props the caller passes.
 */
export class NetworkError extends defineHardwareError({
  code: HardwareErrorCode.NetworkError,
  message: 'NetworkError',
  key: ETranslations.hardware_no_connection_desc,
  reconnect: true,
}) {}
