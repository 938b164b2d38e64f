/*
 * Reports that a count has reached its limit and puts that limit into the translated text.
 * NumberLimit does the work, and defineLimitError derives one subclass for each kind of thing
 * counted, so instanceof NumberLimit catches them all. These classes bypass defineAppError and
 * take no general error input.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { KelvraAppError } from '../KelvraAppError'

type NumberLimitInput = { limit: number; key?: ETranslations; defaultMessage?: string }

/** There are as many of something as there may be. */
export class NumberLimit extends KelvraAppError {
  constructor({
    limit,
    key = ETranslations.generic_number_limitation,
    defaultMessage = 'NumberLimit',
  }: NumberLimitInput) {
    // The number becomes a string for the text's placeholder: new TooManyHDWallets(5) carries {
    // limit: '5' } and reads 'You can have up to 5 wallets'.
    super({ message: defaultMessage, key, info: { limit: String(limit) } })
  }
}

function defineLimitError(defaultMessage: string, defaultKey: ETranslations) {
  return class extends NumberLimit {
    /**
     * Takes the bare number, where NumberLimit takes an object. An omitted or undefined key falls
     * back to the subclass's own.
     */
    constructor(limit: number, key = defaultKey) {
      super({ limit, key, defaultMessage })
    }
  }
}

export class TooManyWatchingAccounts extends defineLimitError(
  'TooManyWatchingAccounts',
  ETranslations.wallet_engine_too_many_watching_accounts,
) {}

export class TooManyExternalAccounts extends defineLimitError(
  'TooManyExternalAccounts',
  ETranslations.wallet_engine_too_many_external_accounts,
) {}

export class TooManyImportedAccounts extends defineLimitError(
  'TooManyImportedAccounts',
  ETranslations.wallet_engine_too_many_imported_accounts,
) {}

export class TooManyHDWallets extends defineLimitError(
  'TooManyHDWallets',
  ETranslations.wallet_engine_too_many_hd_wallets,
) {}

export class TooManyHWWallets extends defineLimitError(
  'TooManyHWWallets',
  ETranslations.wallet_engine_too_many_hw_wallets,
) {}

export class TooManyHWPassphraseWallets extends defineLimitError(
  'TooManyHWPassphraseWallets',
  ETranslations.wallet_engine_too_many_hw_passphrase_wallets,
) {}

export class PendingQueueTooLong extends defineLimitError(
  'PendingQueueTooLong',
  ETranslations.send_engine_pending_queue_too_long,
) {}
