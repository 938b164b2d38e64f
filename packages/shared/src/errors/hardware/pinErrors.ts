/*
 * Error classes for a refused or cancelled PIN and for a passphrase state that doesn't suit the
 * call. Rows become base classes through defineHardwareError, so the code is fixed while message
 * and key are defaults.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

/**
 * Shows a toast unless the caller passes autoToast: false. The message starts with Hardware,
 * unlike the class name.
 */
export class InvalidPIN extends defineHardwareError({
  code: HardwareErrorCode.PinInvalid,
  message: 'HardwareInvalidPIN',
  key: ETranslations.enter_pin_invalid_pin,
  autoToast: true,
}) {}

export class PinCancelled extends defineHardwareError({
  code: HardwareErrorCode.PinCancelled,
  message: 'PinCancelled',
  key: ETranslations.feedback_pin_verification_cancelled,
}) {}

export class InvalidAttachPin extends defineHardwareError({
  code: HardwareErrorCode.DeviceCheckUnlockTypeError,
  message: 'InvalidAttachPin',
  key: ETranslations.hardware_device_pin_state_error,
}) {}

export class InvalidPassphrase extends defineHardwareError({
  code: HardwareErrorCode.DeviceCheckPassphraseStateError,
  message: 'InvalidPassphrase',
  key: ETranslations.hardware_device_passphrase_state_error,
}) {}

/**
 * The opposite state, DeviceOpenedPassphrase, has its own code but sets no className, so code that
 * tells the two apart by className finds only this one.
 */
export class DeviceNotOpenedPassphrase extends defineHardwareError({
  code: HardwareErrorCode.DeviceNotOpenedPassphrase,
  message: 'DeviceNotOpenedPassphrase',
  key: ETranslations.hardware_not_opened_passphrase,
  className: EKelvraErrorClassNames.DeviceNotOpenedPassphrase,
}) {}

export class DeviceOpenedPassphrase extends defineHardwareError({
  code: HardwareErrorCode.DeviceOpenedPassphrase,
  message: 'DeviceOpenedPassphrase',
  key: ETranslations.hardware_opened_passphrase,
}) {}

export class NotSupportPassphraseError extends defineHardwareError({
  code: HardwareErrorCode.DeviceNotSupportPassphrase,
  message: 'NotSupportPassphraseError',
  key: ETranslations.hardware_not_support_passphrase_need_upgrade,
  // Keeps nothing but the required version: the payload is read here and then dropped. A missing
  // require gives an empty string.
  toInfo: (params) => ({ version: params?.require ?? '' }),
}) {}
