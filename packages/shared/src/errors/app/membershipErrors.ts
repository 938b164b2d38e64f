import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { defineAppError } from './defineAppError'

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
  autoToast: true,
  className: EKelvraErrorClassNames.KelvraErrorVudadMasterPasswordInvalid,
}) {}

export class KelvraErrorVudadLoginExceedDeviceLimit extends defineAppError({
  message: 'Vudad exceed device limit',
  autoToast: true,
}) {}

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

export class VudadTransferImportCancelledError extends defineAppError({
  message: 'VudadTransferImportCancelledError',
  className: EKelvraErrorClassNames.VudadTransferImportCancelledError,
}) {}
