import { KelvraInternalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  ['known', /dup_transaction_error|dup transaction/],
  // Some node hasn't seen the block that the payment names, or can't pass it on now.
  ['later', /tapos_error|server_busy|no_connection|not_enough_effective_connection|block_unsolidified/],
  [
    'never',
    /bandwith_error|balance is not sufficient|balance is not enough|no owneraccount|account.* does not exist/,
    ETranslations.send_refused_balance,
  ],
  ['never', /transaction_expiration/, ETranslations.send_refused_too_late],
  ['never', /sigerror|contract_validate_error|contract_exe_error|too_big_transaction/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  // The user's own node is quoted in an error of ours.
  const words =
    readNodeWords(error) ?? (error instanceof KelvraInternalError ? error.message.toLowerCase() : undefined)
  const [kind, , id] = refusals.find(([, pattern]) => words !== undefined && pattern.test(words)) ?? []
  return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
}
