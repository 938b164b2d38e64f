import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import { formatWholeAmount } from './formatWholeAmount'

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
  // As precise as fees are shown, so that amount and fee add up to it for whoever checks.
  const shownFee = toDecimal(fee)
  const digits = (shownFee.lt(1) ? shownFee.precision(4) : shownFee.decimalPlaces(4)).decimalPlaces() ?? 0
  const amount = toDecimal(nativeAmount).plus(shownFee).decimalPlaces(digits).toFixed()
  const coins = { symbol: nativeSymbol, amount }
  return [...tokens.values(), coins].map(({ amount, symbol }) => `${formatWholeAmount(amount)} ${symbol}`)
}
