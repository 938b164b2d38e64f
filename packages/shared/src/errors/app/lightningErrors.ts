/*
 * Gives each Lightning payment failure its own class and translated text; no row sets className or
 * autoToast, so catch live errors with instanceof, and expect a toast only where the caller asks
 * for one.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { defineAppError } from './defineAppError'

export class InvalidLightningPaymentRequest extends defineAppError({
  message: 'InvalidLightningPaymentRequest',
  key: ETranslations.send_invalid_lightning_payment_request,
}) {}

export class InvoiceAlreadyPaid extends defineAppError({
  message: 'InvoiceAlreadPaid',
  key: ETranslations.send_invoice_is_already_paid,
}) {}

export class InvoiceExpiredError extends defineAppError({
  message: 'InvoiceExpiredError',
  key: ETranslations.send_the_invoice_has_expired,
}) {}

export class NoRouteFoundError extends defineAppError({
  message: 'NoRouteFoundError',
  key: ETranslations.send_no_route_found,
}) {}

export class ChannelInsufficientLiquidityError extends defineAppError({
  message: 'ChannelInsufficientLiquidityError',
  key: ETranslations.send_insufficient_liquidity_of_lightning_node_channels,
}) {}

/**
 * The key is only a default: with { message: 'x' } the user reads 'x' instead of the translation.
 */
export class BadAuthError extends defineAppError({
  message: 'BadAuthError',
  key: ETranslations.send_authentication_failed_verify_again,
}) {}
