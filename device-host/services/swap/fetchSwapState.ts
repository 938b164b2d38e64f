/*
 * Finds out how far a swap has come, from one of three sources: the exchange for signed limit
 * orders, the bridge for its own orders, and the chain for plain transactions. The shape of the
 * order id decides which is asked first. For a bridge order the deposit transaction, if named, is
 * read too, and its block and fee are merged with what the bridge knows.
 */
import {
  EOnChainHistoryTxStatus,
  ESwapLimitOrderStatus,
  ESwapTxHistoryStatus,
} from '@shared/endpoints/serverEnums'
import type { SwapTxState } from '@shared/types/swapTxState'
import { formatAmount } from '../../chains/formatAmount'
import type { CallContext } from '../Service'
import { findChain, readAddress } from '../wallet/readInput'
import type { Bridge } from './bridge/createBridge'
import { openExchange, readToken } from './readInput'

const { PENDING, SUCCESS, FAILED, CANCELED, PARTIALLY_FILLED } = ESwapTxHistoryStatus

/**
 * An order that ran out counts as failed, but one its owner withdrew as cancelled.
 */
const ofOrder: Record<ESwapLimitOrderStatus, ESwapTxHistoryStatus> = {
  [ESwapLimitOrderStatus.OPEN]: PENDING,
  [ESwapLimitOrderStatus.PRESIGNATURE_PENDING]: PENDING,
  [ESwapLimitOrderStatus.FULFILLED]: SUCCESS,
  [ESwapLimitOrderStatus.CANCELLED]: CANCELED,
  [ESwapLimitOrderStatus.EXPIRED]: FAILED,
  [ESwapLimitOrderStatus.PARTIALLY_FILLED]: PARTIALLY_FILLED,
}

type Context = Pick<CallContext, 'input' | 'chains'>

/** What the chain says of the transaction, and of what it brought the receiver. */
const readTransactionState = async ({ input, chains }: Context): Promise<SwapTxState> => {
  const served = findChain({ input, chains })
  const receiver = await readAddress({ chain: served, value: input.receivedAddress })
  const chain = await served.open()
  const account = receiver === undefined ? undefined : { address: receiver }
  const { data, tokens } = await chain.readTransaction({ txid: String(input.txId), account })
  // No block or fee is given yet.
  if (data.status === EOnChainHistoryTxStatus.Pending) return { state: PENDING }
  const { block: blockNumber, gasFee, receives = [] } = data
  if (data.status === EOnChainHistoryTxStatus.Failed) return { state: FAILED, blockNumber, gasFee }
  const token = await readToken({ chain: served, value: input.toTokenAddress })
  // Only moves of the wanted token count, and without a receiver none do. Several are added up:
  // 1000000 and 500000 units make 1.5 at six decimals.
  const arrived = receives.filter((move) => receiver !== undefined && move.token === token)
  const amount = arrived.reduce((sum, move) => sum + BigInt(move.amount), 0n)
  // The decimals come from the first move that arrived. If they can't be found, the amount is left
  // undefined and not shown as 0.
  const decimals = tokens?.[arrived[0]?.key ?? '']?.info.decimals
  return {
    state: SUCCESS,
    blockNumber,
    gasFee,
    dealReceiveAmount: decimals === undefined ? undefined : formatAmount({ amount, decimals }),
  }
}

/** The contract's own id of an order holds its owner. */
const isSignedOrder = (orderId: string) => /^0x[\da-f]{112}$/i.test(orderId)

const readOrderState = async ({ input, chains }: Context): Promise<SwapTxState | null> => {
  const { exchange } = await openExchange({ input, chains })
  const orderId = String(input.orderId).toLowerCase()
  // The id is 0x and 112 hex digits. The first 64 are skipped, and the 40 from position 66 on are
  // the owner's address, whose orders are then searched. Lower case on the id makes the comparison
  // below work for any spelling.
  const orders = await exchange.listOrders([`0x${orderId.slice(66, 106)}`])
  const order = orders.find((candidate) => candidate.orderId === orderId)
  if (!order) return null
  const { executedBuyAmount, toTokenInfo } = order
  const { decimals } = toTokenInfo
  return {
    state: ofOrder[order.status],
    dealReceiveAmount: formatAmount({ amount: BigInt(executedBuyAmount), decimals }),
  }
}

/** What has become of a swap, an order or a bridge's deposit. */
export const fetchSwapState = async ({
  bridge,
  ...context
}: Context & { bridge: Bridge }): Promise<SwapTxState | null> => {
  const { txId, orderId } = context.input
  // The bridge's ids are UUIDs, which can't match that pattern, so the two kinds don't get mixed
  // up.
  if (typeof orderId === 'string' && isSignedOrder(orderId)) return readOrderState(context)
  // More than a look: the bridge pays out here if the deposit has arrived, so this can take time
  // or fail.
  const order = typeof orderId === 'string' ? await bridge.read(orderId) : undefined
  const paid = txId ? await readTransactionState(context) : null
  // With no transaction named either, this is null.
  if (!order) return paid
  const { payout, to } = order
  // The payout settles it, whatever the deposit's transaction says. The amount comes from the
  // order, as the deposit's own receipts are on the other chain.
  if (payout) {
    return { ...paid, state: SUCCESS, crossChainReceiveTxHash: payout.txid, dealReceiveAmount: to.amount }
  }
  // Before the payout, only a deposit that failed is an end.
  return { ...paid, state: paid?.state === FAILED ? FAILED : PENDING, dealReceiveAmount: undefined }
}
