/*
 * Error classes for calls that the device or the user turned down, that timed out, or whose data
 * didn't fit. The rows go through defineHardwareError, which fixes the code and fills in message
 * and key when an error is constructed. Two rows look at the payload's params at that moment: one
 * to choose its text, the other to fill a value into it. RuntimeError is the code of several
 * classes here, so callers that need to tell those apart must use the class, message or key.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { ECustomKelvraHardwareError } from '../ECustomKelvraHardwareError'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

export class UserCancel extends defineHardwareError({
  code: HardwareErrorCode.ActionCancelled,
  message: 'UserCancel',
  key: ETranslations.hardware_user_cancel_error,
}) {}

/**
 * Reads the same to the user as UserCancel, but code and className differ, so handlers can treat
 * the two separately. A check for ActionCancelled alone misses this one.
 */
export class UserCancelFromOutside extends defineHardwareError({
  code: HardwareErrorCode.DeviceInterruptedFromOutside,
  message: 'UserCancelFromOutside',
  key: ETranslations.hardware_user_cancel_error,
  className: EKelvraErrorClassNames.HardwareUserCancelFromOutside,
}) {}

export class UnknownMethod extends defineHardwareError({
  code: HardwareErrorCode.RuntimeError,
  message: 'UnknownMethod',
  // Runs for each new error. A payload with firmwareType BitcoinOnly gives the bitcoin-only text;
  // another type, or no payload at all, gives the general one, because params may be undefined. A
  // key passed by the caller still wins over either.
  key: (params) =>
    params?.firmwareType === EFirmwareType.BitcoinOnly
      ? ETranslations.hardware_unknown_message_error_bitcoin_only
      : ETranslations.hardware_unknown_message_error,
}) {}

/**
 * Has no default key. If the caller passes neither key nor message, only the developer message is
 * set and showsMessage is false.
 */
export class DeviceMethodCallTimeout extends defineHardwareError({
  code: ECustomKelvraHardwareError.DeviceMethodCallTimeout,
  message: 'DeviceMethodCallTimeout',
}) {}

export class ResponseUnexpectTypeError extends defineHardwareError({
  code: HardwareErrorCode.ResponseUnexpectTypeError,
  message: 'ResponseUnexpectTypeError',
  key: ETranslations.hardware_communication_error,
}) {}

/**
 * The message differs from the class name, so a search of logs has to look for DataOverloadError.
 */
export class DeviceDataOverload extends defineHardwareError({
  code: HardwareErrorCode.DataOverload,
  message: 'DataOverloadError',
  key: ETranslations.hardware_hardware_params_bytes_overload,
}) {}

export class StringOverflowError extends defineHardwareError({
  code: HardwareErrorCode.RuntimeError,
  message: 'StringOverflowError',
  key: ETranslations.global_hardware_name_input_max,
}) {}

export class ForbiddenKeyPathError extends defineHardwareError({
  code: HardwareErrorCode.RuntimeError,
  message: 'ForbiddenKeyPath',
  key: ETranslations.feedback_forbidden_key_path_error,
}) {}

export class OpenBlindSign extends defineHardwareError({
  code: HardwareErrorCode.BlindSignDisabled,
  message: 'OpenBlindSign',
  key: ETranslations.hardware_open_blind_sign_error,
}) {}

export class NotInSigningModeError extends defineHardwareError({
  code: HardwareErrorCode.NotInSigningMode,
  message: 'NotInSigningModeError',
  key: ETranslations.hardware_transaction_signing_error_not_in_signing_mode,
}) {}

export class UnsupportedAddressTypeError extends defineHardwareError({
  code: HardwareErrorCode.RuntimeError,
  message: 'UnsupportedAddressTypeError',
  key: ETranslations.feedback_hardware_unsupported_current_address_type,
}) {}

export class BTCPsbtTooManyUtxos extends defineHardwareError({
  code: HardwareErrorCode.BTCPsbtTooManyUtxos,
  message: 'BTCPsbtTooManyUtxos',
  key: ETranslations.feedback_device_psbt_signature_utxo_reached_limit_desc,
  // A count of 200 gives { count: 200 }, and 0 stays 0 because ?? replaces only null and
  // undefined. A missing count becomes an empty string, so the value is there in any case.
  toInfo: (params) => ({ count: params?.count ?? '' }),
}) {}

export class FileAlreadyExistError extends defineHardwareError({
  code: HardwareErrorCode.FileAlreadyExists,
  message: 'FileAlreadyExistError',
  key: ETranslations.hardware_file_already_exists,
}) {}

export class IncompleteFileError extends defineHardwareError({
  code: HardwareErrorCode.CheckDownloadFileError,
  message: 'IncompleteFileError',
  key: ETranslations.hardware_incomplete_file,
}) {}
