/*
 * Failures of working with an air-gapped wallet through QR codes: codes that are invalid or belong
 * to another wallet or device, accounts that aren't there, and steps that were cancelled. Some
 * pass a `className`, by which they can still be recognized once the error is plain data and
 * `instanceof` no longer works.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { defineAppError } from './defineAppError'

/**
 * Without a `key` there is no translated text, so handle it by its `className` before its bare
 * message reaches the user.
 */
export class KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet extends defineAppError({
  message: 'KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet',
  className: EKelvraErrorClassNames.KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet,
  name: EKelvraErrorClassNames.KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet,
}) {}

export class KelvraErrorAirGapAccountNotFound extends defineAppError({
  message: 'KelvraErrorAirGapAccountNotFound',
  key: ETranslations.air_gap_keys_missing,
  className: EKelvraErrorClassNames.KelvraErrorAirGapAccountNotFound,
  name: EKelvraErrorClassNames.KelvraErrorAirGapAccountNotFound,
}) {}

/**
 * This and the device mismatch pass `'always'` where `InvalidMnemonic` passes `true`; don't swap
 * one value for the other without reading `defineAppError`.
 */
export class KelvraErrorAirGapWalletMismatch extends defineAppError({
  message: 'KelvraErrorAirGapWalletMismatch',
  key: ETranslations.feedback_invalid_qr_code,
  autoToast: 'always',
}) {}

export class KelvraErrorAirGapDeviceMismatch extends defineAppError({
  message: 'KelvraErrorAirGapDeviceMismatch',
  key: ETranslations.hardware_not_same,
  autoToast: 'always',
}) {}

/**
 * Has the same text as `KelvraErrorAirGapWalletMismatch` but sets no `autoToast`.
 */
export class KelvraErrorAirGapInvalidQrCode extends defineAppError({
  message: 'KelvraErrorAirGapInvalidQrCode',
  key: ETranslations.feedback_invalid_qr_code,
}) {}

export class KelvraErrorScanQrCodeCancel extends defineAppError({
  message: 'KelvraErrorScanQrCodeCancel',
  className: EKelvraErrorClassNames.KelvraErrorScanQrCodeCancel,
  name: EKelvraErrorClassNames.KelvraErrorScanQrCodeCancel,
}) {}

/**
 * Passes no `name`, unlike `KelvraErrorScanQrCodeCancel`, so recognize it by `className`.
 */
export class SecureQRCodeDialogCancel extends defineAppError({
  message: 'SecureQRCodeDialogCancel',
  key: ETranslations.global_cancel,
  className: EKelvraErrorClassNames.SecureQRCodeDialogCancel,
}) {}
