import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { CurrencyRate } from '@shared/types/currencyRate'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'

const lowValue = 0.01

export type CurrencyParams = {
  /** Prices are in this one. */
  sourceCurrency?: string
  targetCurrency?: string
  currencyMap?: Record<string, CurrencyRate>
}

const isOwn = (transfer: DecodedTxTransferInfo) => transfer.isOwn !== false

/** Whether the account got next to nothing, as from those who send dust. What has no price may be worth something. */
export function checkIsLowValueReceiveTx({
  tx,
  ...currencies
}: CurrencyParams & { tx: AccountHistoryTx }): boolean {
  const [action, ...others] = tx.decodedTx.actions
  const transfer = action?.assetTransfer
  if (!transfer || others.length > 0 || transfer.sends.some(isOwn)) return false

  const received = transfer.receives.filter(isOwn)
  if (received.length === 0 || !received.every(({ price }) => toDecimal(price).gt(0))) return false

  const value = BigNumber.sum(
    ...received.map(({ amount, price }) => toDecimal(amount || 0).times(toDecimal(price))),
  )
  const [source, target] = getRates(currencies)
  // Without a division, which would round.
  return value.times(target).lt(toDecimal(source).times(lowValue))
}

function getRates({ sourceCurrency, targetCurrency, currencyMap }: CurrencyParams): [string, string] {
  const source = sourceCurrency && currencyMap?.[sourceCurrency]
  const target = targetCurrency && currencyMap?.[targetCurrency]
  return source && target && source.id !== target.id ? [source.value, target.value] : ['1', '1']
}
