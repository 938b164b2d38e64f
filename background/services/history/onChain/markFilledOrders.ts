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

/**
 * Whether the order's own contract took what was offered, and gave at least the price that was signed. What somebody
 * else was to receive can't be seen here.
 */
function isFillOf({ sends, receives }: AssetTransfer, order: SwapLimitOrder): boolean {
  const { fromTokenInfo, toTokenInfo, fromAmount, toAmount, domain, payAddress, receiveAddress } = order
  const [paid, received] = [sumUp(sends, fromTokenInfo), sumUp(receives, toTokenInfo)]
  return (
    sends.every(({ to }) => isSame(to, domain.verifyingContract)) &&
    paid.lte(fromAmount) &&
    (receives.length > 0
      ? received.times(fromAmount).gte(paid.times(toAmount))
      : !isSame(payAddress, receiveAddress))
  )
}

const isClaimed = ({ assetTransfer }: DecodedTxAction) =>
  assetTransfer?.sends.some(({ isUnsigned }) => isUnsigned) ?? false

function markFills(tx: AccountHistoryTx, orders: SwapLimitOrder[]): AccountHistoryTx {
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
}

/** Others send what fills an order. Its owner signed it all the same, and isn't to take it for a theft. */
export async function markFilledOrders({
  backgroundApi: { simpleDb, serviceSwap },
  txs,
}: {
  backgroundApi: BackgroundApi
  txs: AccountHistoryTx[]
}): Promise<AccountHistoryTx[]> {
  if (!txs.some(({ decodedTx }) => decodedTx.actions.some(isClaimed))) return txs
  const signedHere = await simpleDb.signedOrders.getOrders()
  return Promise.all(
    txs.map(async (tx) => {
      const marked = markFills(tx, signedHere)
      const { networkId, owner, actions } = marked.decodedTx
      // A theft, or an order of another device or of the time before a restore.
      const isTrade = actions.some((action) => isClaimed(action) && action.assetTransfer?.receives.length)
      if (!isTrade) return marked
      const listed = await serviceSwap.fetchListedOrders(networkId, owner).catch(() => [])
      return markFills(marked, listed)
    }),
  )
}
