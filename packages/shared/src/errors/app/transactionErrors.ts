/*
 * Covers what can stop a transfer: bad addresses and amounts, balances too low, fees, and failures
 * while building or sending. Callers pass values by meaning, such as symbol and amount, and a
 * row's toInfo renames them to the placeholders its text uses. Where toInfo exists, its result
 * replaces the caller's info altogether, so values it doesn't name are dropped, and so are
 * undefined ones. Rows without toInfo pass info on under the names it came with.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import { defineAppError } from './defineAppError'

export class InvalidAddress extends defineAppError({
  message: 'InvalidAddress',
  key: ETranslations.send_engine_incorrect_address,
}) {}

export class InvalidAccount extends defineAppError({
  message: 'InvalidAccount',
  key: ETranslations.send_engine_account_not_activated,
}) {}

export class InvalidTokenAddress extends defineAppError({
  message: 'InvalidTokenAddress',
  key: ETranslations.send_engine_incorrect_token_address,
}) {}

export class InvalidTransferValue extends defineAppError({
  message: 'InvalidTransferValue',
  key: ETranslations.send_engine_incorrect_transfer_value,
}) {}

export class TransferValueTooSmall extends defineAppError({
  message: 'TransferValueTooSmall',
  key: ETranslations.send_amount_too_small,
}) {}

export class LowerTransactionAmountError extends defineAppError({
  message: 'LowerTransactionAmountError',
  key: ETranslations.send_amount_invalid,
}) {}

export class CanNotSendZeroAmountError extends defineAppError({
  message: 'CanNotSendZeroAmountError',
  key: ETranslations.send_cannot_send_amount_zero,
}) {}

export class MinimumTransferAmountError extends defineAppError({
  message: 'MinimumTransferAmountError',
  key: ETranslations.send_str_minimum_transfer,
  // The text numbers its placeholder: { amount: '0.1' } becomes { 0: '0.1' }, and the user reads
  // 'Send at least 0.1'.
  toInfo: ({ amount }) => ({ 0: amount }),
}) {}

/**
 * Only className is fixed, so name stays 'KelvraAppError'; recognise this error by className.
 */
export class InsufficientBalance extends defineAppError({
  message: 'InsufficientBalance',
  key: ETranslations.send_amount_invalid,
  className: EKelvraErrorClassNames.KelvraErrorInsufficientNativeBalance,
  // From { symbol: 'ETH', amount: '1' } only { 0: 'ETH' } is kept. With no info at all the result
  // is empty, and the placeholder has no value.
  toInfo: ({ symbol }) => ({ 0: symbol }),
}) {}

/** Some nodes know blocks and transactions, but no accounts. */
export class UnknownBalanceError extends defineAppError({
  message: 'UnknownBalanceError',
  key: ETranslations.send_node_tells_no_balance,
}) {}

export class NetworkFeeInsufficient extends defineAppError({
  message: 'NetworkFeeInsufficient',
  key: ETranslations.msg__str_is_required_for_network_fees_top_up_str_to_make_tx,
  // The symbol is passed under two names, crypto and symbol, so a text may use either. With 'BTC'
  // and '0.2' the user reads 'You need 0.2 BTC more to pay the network fee'.
  toInfo: ({ symbol, amount }) => ({ crypto: symbol, symbol, amount }),
}) {}

export class InsufficientGasFee extends defineAppError({
  message: 'InsufficientGasFee',
  key: ETranslations.send_suggest_reserving_str_as_gas_fee,
}) {}

export class BalanceLowerMinimum extends defineAppError({
  message: 'BalanceLowerMinimum',
  key: ETranslations.feedback_transfer_cause_balance_lower_1_dot,
}) {}

/**
 * There is no toInfo here, so the caller's info must already use the placeholder names of the
 * text.
 */
export class MinimumBalanceRequired extends defineAppError({
  message: 'MimimumBalanceRequired',
  key: ETranslations.send_str_minimum_balance_is_str,
}) {}

export class RemainingMinBalanceError extends defineAppError({
  message: 'RemainingMinBalanceError',
  key: ETranslations.feedback_transaction_ckb_error_less,
}) {}

export class MinimumTransferBalanceRequiredError extends defineAppError({
  message: 'MinimumTransferBalanceRequiredError',
  key: ETranslations.send_the_minimum_value_for_transferring_to_a_new_account_is_str_str,
}) {}

export class MinimumTransferBalanceRequiredForSendingAssetError extends defineAppError({
  message: 'MinimumTransferBalanceRequiredForSendingAssetError',
  key: ETranslations.send_sending_str_requires_an_account_balance_of_at_least_str_str,
  // The order follows the text: the asset being sent, then the required balance, then the unit of
  // that balance. Swapping the numbers would still compile but give a wrong sentence.
  toInfo: ({ name, amount, symbol }) => ({ 0: name, 1: amount, 2: symbol }),
}) {}

export class ManageTokenInsufficientBalanceError extends defineAppError({
  message: 'ManageTokenInsufficientBalanceError',
  key: ETranslations.manage_token_account_no_found,
}) {}

export class FailedToEstimatedGasError extends defineAppError({
  message: 'FailedToEstimatedGasError',
  key: ETranslations.send_estimated_gas_failure,
}) {}

export class FailedToTransfer extends defineAppError({
  message: 'FailedToTransfer',
  key: ETranslations.send_engine_failed_to_transfer,
}) {}

export class ConvertTxError extends defineAppError({
  message: 'ConvertTxError',
  key: ETranslations.feedback_transaction_ckb_error_convert,
}) {}

/**
 * Unlike PasswordPromptDialogCancel, this row asks for a toast and sets no className.
 */
export class PreCheckBeforeSendingCancelError extends defineAppError({
  message: 'PreCheckBeforeSendingCancelError',
  key: ETranslations.global_cancel,
  autoToast: true,
}) {}

export class TaprootAddressError extends defineAppError({
  message: 'TaprootAddressError',
  key: ETranslations.send_invalid_address_ordinal_can_only_be_sent_to_taproot_address,
}) {}

export class UtxoNotFoundError extends defineAppError({
  message: 'UtxoNotFoundError',
  key: ETranslations.send_nft_does_not_exist,
}) {}

export class AddressNotSupportSignMethodError extends defineAppError({
  message: 'AddressNotSupportSignMethodError',
  key: ETranslations.feedback_address_type_does_not_support_sign_method,
}) {}

/** A later step failed, or the user refused it. */
export class SentInPart extends defineAppError({
  message: 'SentInPart',
  key: ETranslations.send_sent_in_part,
}) {}
