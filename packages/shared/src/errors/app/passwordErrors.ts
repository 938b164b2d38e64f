/*
 * Covers failures of setting, checking and prompting for the password. IncorrectPassword and
 * PasswordPromptDialogCancel also carry a className, so they can be recognised after being turned
 * into plain objects. The others need instanceof on the live error.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { defineAppError } from './defineAppError'

export class IncorrectPassword extends defineAppError({
  message: 'KelvraError: IncorrectPassword',
  key: ETranslations.auth_error_passcode_incorrect,
  className: EKelvraErrorClassNames.IncorrectPassword,
}) {}

/**
 * Not a subclass of IncorrectPassword and without its className, so code that handles one does not
 * catch the other.
 */
export class WrongPassword extends defineAppError({
  message: 'WrongPassword',
  key: ETranslations.send_engine_incorrect_passcode,
}) {}

/** The password is today's, but the wallets fell back to before it was changed. */
export class FormerPasswordNeeded extends defineAppError({
  message: 'FormerPasswordNeeded',
  key: ETranslations.auth_former_passcode_needed,
}) {}

/**
 * Asks for a toast by default, so a task run in withErrorAutoToast shows it and still rejects with
 * it.
 */
export class PasswordNotSet extends defineAppError({
  message: 'PasswordNotSet',
  key: ETranslations.send_engine_passcode_not_set,
  autoToast: true,
}) {}

export class PasswordAlreadySetFailed extends defineAppError({
  message: 'PasswordAlreadySetFaield',
  key: ETranslations.auth_error_passcode_incorrect,
}) {}

export class PasswordUpdateSameFailed extends defineAppError({
  message: 'PasswordUpdateSameFailed',
  key: ETranslations.auth_error_passcode_incorrect,
}) {}

export class PasswordStrengthValidationFailed extends defineAppError({
  message: 'PasswordStrengthValidationFailed',
  key: ETranslations.send_passcode_validation,
}) {}

export class BiologyAuthFailed extends defineAppError({
  message: 'BiologyAuthFailed',
  key: ETranslations.send_verification_failure,
}) {}

/**
 * Both className and name are fixed after super(), so the caller's input can't change how a
 * cancelled prompt is recognised.
 */
export class PasswordPromptDialogCancel extends defineAppError({
  message: 'PasswordPromptDialogCancel',
  key: ETranslations.global_cancel,
  className: EKelvraErrorClassNames.PasswordPromptDialogCancel,
  name: EKelvraErrorClassNames.PasswordPromptDialogCancel,
}) {}
