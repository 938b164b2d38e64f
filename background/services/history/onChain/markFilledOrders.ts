import { BigNumber } from 'bignumber.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

type AssetTransfer = NonNullable<DecodedTxAction['assetTransfer']>

const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase()

/** In the smallest unit; not a number if anything else moved, too. */
const sumUp = (transfers: DecodedTxTransferInfo[], { contractAddress, decimals }: SwapPresetToken) =>
  BigNumber.sum(
    0,
    ...transfers.map(({ tokenIdOnNetwork, amount }) =>
      toDecimal(isSame(tokenIdOnNetwork, contractAddress) ? amount : undefined).shiftedBy(decimals),
    ),
  )

/** Whether the order's own contract took what was offered, and gave at least the price that was signed. */
function isFillOf({ sends, receives }: AssetTransfer, order: SwapLimitOrder): boolean {
  const { fromTokenInfo, toTokenInfo, fromAmount, toAmount, domain } = order
  const [paid, received] = [sumUp(sends, fromTokenInfo), sumUp(receives, toTokenInfo)]
  return (
    sends.every(({ to }) => isSame(to, domain.verifyingContract)) &&
    paid.lte(fromAmount) &&
    received.times(fromAmount).gte(paid.times(toAmount))
  )
}

/** Others send what fills an order. Its owner signed it all the same, and isn't to take it for a theft. */
export async function markFilledOrders({
  backgroundApi,
  txs,
}: {
  backgroundApi: BackgroundApi
  txs: AccountHistoryTx[]
}): Promise<AccountHistoryTx[]> {
  const isClaimed = ({ assetTransfer }: DecodedTxAction) =>
    assetTransfer?.sends.some(({ isUnsigned }) => isUnsigned) ?? false
  if (!txs.some(({ decodedTx }) => decodedTx.actions.some(isClaimed))) return txs
  const orders = await backgroundApi.simpleDb.signedOrders.getOrders()
  return txs.map((tx) => {
    const { networkId, owner, actions } = tx.decodedTx
    const own = orders.filter((order) => order.networkId === networkId && isSame(order.payAddress, owner))
    const marked = actions.map((action) => {
      const { assetTransfer } = action
      if (!assetTransfer || !isClaimed(action)) return action
      if (!own.some((order) => isFillOf(assetTransfer, order))) return action
      const sends = assetTransfer.sends.map((send) => ({ ...send, isUnsigned: undefined }))
      // The server's label is that of a call which somebody else made.
      return { ...action, assetTransfer: { ...assetTransfer, sends, label: undefined } }
    })
    return { ...tx, decodedTx: { ...tx.decodedTx, actions: marked } }
  })
}
