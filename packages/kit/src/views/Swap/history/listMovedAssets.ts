import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapToken } from '@shared/types/swapToken'
import { hasSwapFailed } from './swapStatusTexts'

export type MovedAsset = {
  direction: EDecodedTxDirection
  token: SwapToken
  /** Empty where nothing has come, or nobody can tell how much. */
  amount: string
  /** The sign of the currency that the token's price is in; the user's own unless given. */
  currency?: string
}

/** What a swap has brought and cost. Fees in the paid token are part of what was paid. */
export function listMovedAssets({
  baseInfo,
  swapInfo,
  currency,
  status,
}: Pick<SwapHistoryItem, 'baseInfo' | 'swapInfo' | 'currency'> &
  Partial<Pick<SwapHistoryItem, 'status'>>): MovedAsset[] {
  const { fromToken, toToken, fromAmount, toAmount } = baseInfo
  const { IN, OUT } = EDecodedTxDirection
  const fees = swapInfo.otherFeeInfos ?? []
  const isPaid = ({ token }: (typeof fees)[number]) =>
    equalTokenNoCaseSensitive({ token1: token, token2: fromToken })
  const paid = fees
    .filter(isPaid)
    .reduce((sum, { amount }) => sum.plus(toDecimal(amount)), toDecimal(fromAmount))
  const assets: MovedAsset[] = [
    { direction: IN, token: toToken, amount: status && hasSwapFailed(status) ? '' : toAmount },
    { direction: OUT, token: fromToken, amount: paid.toFixed() },
    ...fees
      .filter((fee) => !isPaid(fee))
      .map(({ token, amount }) => ({ direction: OUT, token, amount: amount || '0' })),
  ]
  // Prices stay as they were noted, whatever currency the user has chosen since.
  return assets.map((asset) => ({ ...asset, currency }))
}
