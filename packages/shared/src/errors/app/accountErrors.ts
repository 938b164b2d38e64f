/*
 * Failures around recovery phrases, account names and limits on accounts, each a class of its own
 * so that callers can tell them apart with `instanceof`. `defineAppError` makes the base class
 * from a message for developers and the `key` of the text that users read. The classes add no code
 * to that, so what sets them apart is in the record they pass.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { defineAppError } from './defineAppError'

/**
 * With `SecretNotSent` the only one here that sets `autoToast`; the others leave it to whoever
 * catches them.
 */
export class InvalidMnemonic extends defineAppError({
  message: 'InvalidMnemonic',
  key: ETranslations.feedback_invalid_phrases,
  autoToast: true,
}) {}

export class Expect24WordsMnemonicError extends defineAppError({
  message: 'Expect24WordsMnemonicError',
  key: ETranslations.feedback_polkadot_supported_recover_phrases_type,
}) {}

/** Typed where it would have been sent to a server. */
export class SecretNotSent extends defineAppError({
  message: 'SecretNotSent',
  key: ETranslations.explore_phrase_not_sent_desc,
  autoToast: true,
}) {}

export class PassphraseMissing extends defineAppError({
  message: 'PassphraseMissing',
  key: ETranslations.hardware_passphrase_missing,
}) {}

export class RenameDuplicateNameError extends defineAppError({
  message: 'RenameDuplicateNameError',
  key: ETranslations.form_rename_error_exist,
}) {}

export class AccountNameLengthError extends defineAppError({
  message: 'AccountNameLengthError',
  key: ETranslations.wallet_engine_account_name_length_error,
}) {}

export class AccountAlreadyExists extends defineAppError({
  message: 'AccountAlreadyExists',
  key: ETranslations.wallet_engine_account_already_exists,
}) {}

/**
 * A watched account is an address without its private key, so nothing can sign the trade.
 */
export class WatchedAccountTradeError extends defineAppError({
  message: 'WatchedAccountTradeError',
  key: ETranslations.wallet_error_trade_with_watched_account,
}) {}

export class TooManyDerivedAccounts extends defineAppError({
  message: 'TooManyDerivedAccounts',
  key: ETranslations.send_engine_too_many_derived_accounts,
}) {}

export class AllNetworksMinAccountsError extends defineAppError({
  message: 'AllNetworksMinAccountsError',
  key: ETranslations.wallet_you_need_str_accounts_on_any_network_to_create,
}) {}

/**
 * The message writes `3` where the class name writes `Three`, so search logs for the message's
 * spelling.
 */
export class AllNetworksUpToThreeLimitsError extends defineAppError({
  message: 'AllNetworksUpto3LimitsError',
  key: ETranslations.wallet_currently_supports_up_to_str_all_networks_accounts,
}) {}
