/*
 * Error classes for a broken link to the device, whether it runs through the bridge, the browser's
 * device access or an iframe. Each row is turned into a base class by defineHardwareError. Some
 * rows share a code or a message, so neither is enough to identify a class; a className sets some
 * of them apart.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { ECustomKelvraHardwareError } from '../ECustomKelvraHardwareError'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

/**
 * The key is picked once, when the module loads, and not for each error. With isSupportWebUSB
 * true, the default is device_communication_failed for as long as the module lives.
 */
export class NeedKelvraBridge extends defineHardwareError({
  code: ECustomKelvraHardwareError.NeedKelvraBridge,
  message: 'NeedKelvraBridge',
  key: platformEnv.isSupportWebUSB
    ? ETranslations.device_communication_failed
    : ETranslations.device_communication_failed_with_no_web_usb_supported,
}) {}

/**
 * Without a key here, the error has one only if the caller passes it. The default message doesn't
 * make showsMessage true, since that looks at the caller's message alone.
 */
export class NeedKelvraBridgeUpgrade extends defineHardwareError({
  code: ECustomKelvraHardwareError.NeedKelvraBridgeUpgrade,
  message: 'NeedKelvraBridgeUpgrade',
}) {}

export class BridgeNetworkError extends defineHardwareError({
  code: HardwareErrorCode.BridgeNetworkError,
  message: 'BridgeNetworkError',
  key: ETranslations.update_bridge_network_error,
}) {}

export class BridgeTimeoutError extends defineHardwareError({
  code: HardwareErrorCode.BridgeTimeoutError,
  message: 'BridgeTimeoutError',
  key: ETranslations.update_bridge_timeout_error,
}) {}

/**
 * Has the code of BridgeTimeoutError, so handling by code catches both; only message and key
 * differ.
 */
export class BridgeTimeoutErrorForDesktop extends defineHardwareError({
  code: HardwareErrorCode.BridgeTimeoutError,
  message: 'BridgeTimeoutErrorForDesktop',
  key: ETranslations.global_connection_failed_usb_help_text,
}) {}

export class DeviceDisconnectedError extends defineHardwareError({
  code: HardwareErrorCode.BridgeDeviceDisconnected,
  message: 'DeviceDisconnectedError',
  key: ETranslations.update_device_disconnected_desc,
}) {}

/**
 * The code is also BridgeNetworkError's and the message also that of the web class below. The
 * className differs from both.
 */
export class HardwareCommunicationError extends defineHardwareError({
  code: HardwareErrorCode.BridgeNetworkError,
  message: 'CommunicationError',
  key: ETranslations.hardware_device_need_restart,
  className: EKelvraErrorClassNames.UnknownHardwareError,
}) {}

/**
 * 'never' is applied after the base constructor has run, so even a caller's autoToast: true ends
 * as false.
 */
export class HardwareWebDeviceCommunicationError extends defineHardwareError({
  code: HardwareErrorCode.WebDevicePromptAccessError,
  message: 'CommunicationError',
  key: ETranslations.hardware_device_not_find_error,
  autoToast: 'never',
  className: EKelvraErrorClassNames.WebDeviceNotFoundOrNeedsPermission,
}) {}

export class InitIframeLoadFail extends defineHardwareError({
  code: HardwareErrorCode.IFrameLoadFail,
  message: 'InitIframeLoadFail',
  key: ETranslations.global_network_error_help_text,
  autoToast: true,
}) {}

export class InitIframeTimeout extends defineHardwareError({
  code: HardwareErrorCode.IframeTimeout,
  message: 'InitIframeTimeout',
  key: ETranslations.global_network_error_help_text,
}) {}
