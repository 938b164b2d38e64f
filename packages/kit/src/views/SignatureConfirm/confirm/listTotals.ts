import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import { formatWholeAmount } from './formatWholeAmount'

const countShownDecimals = (text: string): number => {
  const amount = toDecimal(text)
  return (amount.lt(1) ? amount.precision(4) : amount.decimalPlaces(4)).decimalPlaces() ?? 0
}

/** All that leaves the account: each token by itself, and the coins with the fee. */
export function listTotals({
  decodedTxs,
  nativeAmount,
  fee,
  nativeSymbol,
}: {
  decodedTxs: DecodedTx[]
  nativeAmount: string
  fee: string
  nativeSymbol: string
}): string[] {
  const tokens = new Map<string, { amount: string; symbol: string }>()
  for (const { type, assetTransfer } of decodedTxs.flatMap((decodedTx) => decodedTx.actions)) {
    if (type !== EDecodedTxActionType.ASSET_TRANSFER) continue
    for (const { tokenIdOnNetwork, amount, symbol, isNative, isNFT } of assetTransfer?.sends ?? []) {
      if (isNative || isNFT) continue
      const before = tokens.get(tokenIdOnNetwork)?.amount ?? 0
      tokens.set(tokenIdOnNetwork, { symbol, amount: toDecimal(amount).plus(before).toFixed() })
    }
  }
  // As precise as the more precise of the two is shown, so that they add up to it for whoever checks.
  const digits = Math.max(countShownDecimals(nativeAmount), countShownDecimals(fee))
  const amount = toDecimal(nativeAmount).plus(fee).decimalPlaces(digits).toFixed()
  const coins = { symbol: nativeSymbol, amount }
  return [...tokens.values(), coins].map(({ amount, symbol }) => `${formatWholeAmount(amount)} ${symbol}`)
}
