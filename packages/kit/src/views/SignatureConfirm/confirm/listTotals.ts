import { BigNumber } from 'bignumber.js'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import { nameToken } from '@shared/tokens/nameToken'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { DecodedTx } from '@shared/types/decodedTx'

const { ROUND_UP } = BigNumber

/** Fees are rounded up for the eye, amounts aren't rounded. */
const countFeeDecimals = (text: string): number => {
  const fee = toDecimal(text)
  return (fee.lt(1) ? fee.precision(4, ROUND_UP) : fee.decimalPlaces(4, ROUND_UP)).decimalPlaces() ?? 0
}

const listActions = ({ actions, networkId }: DecodedTx) => actions.map((action) => ({ ...action, networkId }))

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
  for (const { type, assetTransfer, networkId } of decodedTxs.flatMap(listActions)) {
    if (type !== EDecodedTxActionType.ASSET_TRANSFER) continue
    for (const { tokenIdOnNetwork, amount, symbol: ownSymbol, isNative, isNFT } of assetTransfer?.sends ??
      []) {
      if (isNative || isNFT) continue
      const before = tokens.get(tokenIdOnNetwork)?.amount ?? 0
      const token = { networkId, address: tokenIdOnNetwork, symbol: ownSymbol, coinSymbol: nativeSymbol }
      tokens.set(tokenIdOnNetwork, {
        symbol: nameToken(token),
        amount: toDecimal(amount).plus(before).toFixed(),
      })
    }
  }
  // As precise as the more precise of the two is shown, so that they add up to it for whoever checks.
  const coinsSent = toDecimal(nativeAmount)
  const digits = Math.max(coinsSent.decimalPlaces() ?? 0, countFeeDecimals(fee))
  const amount = coinsSent.plus(fee).decimalPlaces(digits, ROUND_UP).toFixed()
  const coins = { symbol: nativeSymbol, amount }
  return [...tokens.values(), coins].map(writeTokenAmount)
}
