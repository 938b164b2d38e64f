/*
 * Runs each entry past two independent switches, the scam check first, and keeps what neither
 * turns down.
 */
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { checkIsLowValueReceiveTx, type CurrencyParams } from './checkIsLowValueReceiveTx'
import { checkIsScamTx } from './checkIsScamTx'

type Params = CurrencyParams & {
  txs: AccountHistoryTx[]
  filterScam?: boolean
  filterLowValue?: boolean
}

/** Leaves out what the user doesn't want to see. */
export function filterHistoryTxs({
  txs,
  filterScam,
  filterLowValue,
  sourceCurrency = 'usd',
  targetCurrency = 'usd',
  currencyMap,
}: Params): AccountHistoryTx[] {
  // With both switches off the caller gets its own array, not a copy.
  if (!filterScam && !filterLowValue) return txs
  return txs.filter((tx) => {
    if (filterScam && checkIsScamTx({ tx })) return false
    // An entry's recorded currency goes before the given one, as its prices are in that.
    const currencies = {
      sourceCurrency: tx.decodedTx.currency ?? sourceCurrency,
      targetCurrency,
      currencyMap,
    }
    return !(filterLowValue && checkIsLowValueReceiveTx({ tx, ...currencies }))
  })
}
