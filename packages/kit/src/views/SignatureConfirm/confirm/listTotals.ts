import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import { formatWholeAmount } from './formatWholeAmount'

/** As precisely as fees are shown, so that amount and fee add up to the total for whoever checks it. */
const toShownFee = (fee: string) => {
  const number = toDecimal(fee)
  return number.lt(1) ? number.precision(4) : number.decimalPlaces(4)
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
  const coins = { symbol: nativeSymbol, amount: toDecimal(nativeAmount).plus(toShownFee(fee)).toFixed() }
  return [...tokens.values(), coins].map(({ amount, symbol }) => `${formatWholeAmount(amount)} ${symbol}`)
}
