import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/** What the account has to keep grows with each token that it holds. */
const describeReserve = ([, units = '0']: RegExpExecArray): string =>
  appLocale.intl.formatMessage(
    { id: ETranslations.send_error_reserve },
    { amount: formatWholeAmount(writeAmount({ units, decimals: 6 })), token: 'ALGO' },
  )

export const readNodeRefusal = createRefusalReader([
  ['known', /already in (the )?(ledger|pool)/],
  // That node lags, or is at its limit. Whether the payment has run out shows elsewhere.
  ['later', /txn dead|below threshold|pool (is )?full|no space|rate.?limit|too many requests/],
  ['never', /below min (\d+)/, describeReserve],
  ['never', /must optin/, ETranslations.send_refused_token_not_added],
  ['never', /overspend|underflow on subtracting/, ETranslations.send_refused_balance],
  ['never', /signature|genesis|less than the minimum|frozen|too big|asset \d+ missing/],
])
