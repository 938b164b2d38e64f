/*
 * Covers failures and cancellations around the master password, login and wallet transfer. The
 * rows differ in how a failure surfaces: autoToast makes withErrorAutoToast show it before
 * rethrowing, while className lets isErrorByClassName recognise it even as a plain copy. Rows with
 * neither are told apart by instanceof.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { defineAppError } from './defineAppError'

/**
 * The row sets className but no name, so compare className here, not name.
 */
export class IncorrectMasterPassword extends defineAppError({
  message: 'KelvraError: IncorrectMasterPassword',
  key: ETranslations.vudad_incorrect_password,
  className: EKelvraErrorClassNames.IncorrectMasterPassword,
}) {}

export class KelvraErrorVudadLoginInvalidToken extends defineAppError({
  message: 'KelvraID login invalid, please login again',
  key: ETranslations.id_login_expired_description,
  autoToast: true,
}) {}

export class KelvraErrorVudadMasterPasswordInvalid extends defineAppError({
  message: 'Vudad master password invalid',
  key: ETranslations.vudad_sync_password_invalid_title,
  autoToast: true,
  className: EKelvraErrorClassNames.KelvraErrorVudadMasterPasswordInvalid,
}) {}

/**
 * Without a key there is just this English message, so a translated toast needs a key from the
 * caller.
 */
export class KelvraErrorVudadLoginExceedDeviceLimit extends defineAppError({
  message: 'Vudad exceed device limit',
  autoToast: true,
}) {}

/**
 * Being a cancellation, it asks for no toast; callers can recognise it by className and stay
 * silent.
 */
export class VudadLoginDialogCancelError extends defineAppError({
  message: 'VudadLoginDialogCancelError',
  key: ETranslations.global_cancel,
  className: EKelvraErrorClassNames.VudadLoginDialogCancelError,
  name: EKelvraErrorClassNames.VudadLoginDialogCancelError,
}) {}

export class TransferInvalidCodeError extends defineAppError({
  message: 'TransferInvalidCodeError',
  key: ETranslations.transfer_invalid_code,
}) {}

/** The other device is out of reach, or has cancelled. */
export class TransferInterruptedError extends defineAppError({
  message: 'TransferInterruptedError',
  key: ETranslations.vudad_transfer_interrupted,
}) {}

/** The wallets went out, and nobody knows whether they arrived. */
export class TransferUnansweredError extends defineAppError({
  message: 'TransferUnansweredError',
  key: ETranslations.vudad_transfer_maybe_sent,
}) {}

export class VudadTransferImportCancelledError extends defineAppError({
  message: 'VudadTransferImportCancelledError',
  className: EKelvraErrorClassNames.VudadTransferImportCancelledError,
}) {}
