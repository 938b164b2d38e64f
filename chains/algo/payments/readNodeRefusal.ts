import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeAmount } from '@shared/numbers/writeAmount'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  ['known', /already in (the )?(ledger|pool)/],
  // That node lags, or is at its limit. Whether the payment has run out shows elsewhere.
  ['later', /txn dead|below threshold|pool (is )?full|no space|rate.?limit|too many requests/],
  // What the account has to keep grows with each token that it holds.
  ['never', /below min (\d+)/, ETranslations.send_error_reserve],
  ['never', /must optin/, ETranslations.send_refused_token_not_added],
  ['never', /overspend|underflow on subtracting/, ETranslations.send_refused_balance],
  ['never', /signature|genesis|less than the minimum|frozen|too big|asset \d+ missing/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  for (const [kind, pattern, id] of refusals) {
    const found = words === undefined ? null : pattern.exec(words)
    if (!found) continue
    const amount = writeAmount({ units: found[1] ?? '0', decimals: 6 })
    return { kind, ...(id && { message: appLocale.intl.formatMessage({ id }, { amount, token: 'ALGO' }) }) }
  }
  return undefined
}
