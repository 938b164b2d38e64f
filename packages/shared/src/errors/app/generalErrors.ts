/*
 * Holds general failures that are told apart by class or, where className is set, by that name on
 * plain copies. All but one get their constructor from defineAppError, which uses the row's
 * message and key as defaults and then sets className and name over whatever the caller gave. The
 * exception, UnreadableAnswerError, fixes its values as class fields instead.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { KelvraLocalError } from '../KelvraLocalError'
import { defineAppError } from './defineAppError'

/**
 * Wrapped around an app error it keeps that error's text: around BadAuthError('x') the user reads
 * 'x'. Around a library's plain Error the general text is shown.
 */
export class KelvraInternalError extends defineAppError({
  message: 'KelvraError: InternalError',
  key: ETranslations.send_engine_internal_error,
}) {}

export class NotImplemented extends defineAppError({
  message: 'KelvraError: NotImplemented',
  key: ETranslations.send_engine_not_implemented,
  className: EKelvraErrorClassNames.KelvraErrorNotImplemented,
  name: EKelvraErrorClassNames.KelvraErrorNotImplemented,
}) {}

export class LocalDBRecordNotFoundError extends defineAppError({
  message: 'LocalDBRecordNotFoundError',
  className: EKelvraErrorClassNames.LocalDBRecordNotFoundError,
}) {}

export class VaultKeyringNotDefinedError extends defineAppError({
  message: 'VaultKeyringNotDefinedError',
  className: EKelvraErrorClassNames.VaultKeyringNotDefinedError,
  name: EKelvraErrorClassNames.VaultKeyringNotDefinedError,
}) {}

/** Not a refusal: the server may have done what it was asked for. */
export class UnreadableAnswerError extends KelvraLocalError {
  /**
   * Set after super() returns, so it replaces a key from the caller. As showsMessage is false,
   * getErrorText takes its key branch and leaves the message out.
   */
  override key = ETranslations.global_server_error
  /** It tells developers what couldn't be read. */
  override showsMessage = false
}

export class RequestLimitExceededError extends defineAppError({
  message: 'RequestLimitExceededError',
  key: ETranslations.global_request_limit,
}) {}

export class KelvraWalletConnectModalCloseError extends defineAppError({
  message: 'KelvraWalletConnectModalCloseError',
  key: ETranslations.send_engine_internal_error,
}) {}

export class BTCFreshAddressCanNotConnectDappError extends defineAppError({
  message: 'BTCFreshAddressCanNotConnectDappError',
  key: ETranslations.wallet_banner_single_address_required_description,
}) {}

export class HomeScreenNotSupportFormatError extends defineAppError({
  message: 'HomeScreenNotSupportFormat',
  key: ETranslations.homescreen_format_supported,
}) {}

/**
 * The row has no key, so a translated text needs a key from the caller.
 */
export class FirmwareUpdateExit extends defineAppError({
  message: 'FirmwareUpdateExit',
  className: EKelvraErrorClassNames.FirmwareUpdateExit,
  name: EKelvraErrorClassNames.FirmwareUpdateExit,
}) {}

export class FirmwareUpdateTasksClear extends defineAppError({
  message: 'FirmwareUpdateTasksClear',
  className: EKelvraErrorClassNames.FirmwareUpdateTasksClear,
  name: EKelvraErrorClassNames.FirmwareUpdateTasksClear,
}) {}
