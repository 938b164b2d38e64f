import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapLimitOrderStatus, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { wait } from '@shared/helpers/timingHelpers'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { SwapTxState } from '@shared/types/swapTxState'
import type { ApiAccount } from '../../account/queries/ApiAccount'
import { getApiAccount } from '../../account/queries/getApiAccount'
import type { TxOutcome } from '../../journal/getTxOutcome'
import { checkSignedOrder } from '../limit/checkSignedOrder'
import { isAmount } from './isAmount'

const { CANCELED, FAILED, PARTIALLY_FILLED, PENDING, SUCCESS } = ESwapTxHistoryStatus

const ends = new Set([SUCCESS, PARTIALLY_FILLED, FAILED, CANCELED])

/** Also in a state that the server invented after this version: nobody may take that for an end. */
export const isOpenSwap = ({ status }: { status: ESwapTxHistoryStatus }): boolean => !ends.has(status)

const ofOrder: Record<ESwapLimitOrderStatus, ESwapTxHistoryStatus> = {
  [ESwapLimitOrderStatus.OPEN]: PENDING,
  [ESwapLimitOrderStatus.PRESIGNATURE_PENDING]: PENDING,
  [ESwapLimitOrderStatus.FULFILLED]: SUCCESS,
  [ESwapLimitOrderStatus.CANCELLED]: CANCELED,
  [ESwapLimitOrderStatus.EXPIRED]: FAILED,
  [ESwapLimitOrderStatus.PARTIALLY_FILLED]: PARTIALLY_FILLED,
}

/** Milliseconds before each further question about a swap that is over. */
const pauses = [500, 2000]

type Swap = { backgroundApi: BackgroundApi; item: SwapHistoryItem }

/**
 * The swap as it stands now. The payments' journal tells what became of its transaction; the server tells what only it
 * can know: payouts of a bridge, and how much arrived. Of an order that was signed here, the exchange's contract tells.
 */
export async function checkSwap({ backgroundApi, item }: Swap): Promise<SwapHistoryItem> {
  const { orderId, useOrderId } = item.txInfo
  const signed =
    useOrderId && orderId ? await backgroundApi.simpleDb.signedOrders.getOrder(orderId) : undefined
  if (signed) {
    const { status } = await checkSignedOrder({ backgroundApi, signed })
    const ended = { ...item, status: ofOrder[status] }
    if (isOpenSwap(ended)) return item
    const fetch = ended.status === SUCCESS ? fetchFigures : fetchState
    return addFigures(ended, await fetch({ backgroundApi, item }).catch(() => null))
  }

  const outcome = await findOutcome({ backgroundApi, item })
  if (outcome?.state === 'waiting') return item
  // A speed-up, or what it was to replace, may have got into the block.
  const paid = outcome && { txId: outcome.txId, isPaid: outcome.state === 'succeeded' }
  const ended = { ...item, txInfo: { ...item.txInfo, ...paid } }
  if (outcome?.state === 'failed' || outcome?.state === 'cancelled') {
    const status = outcome.state === 'failed' ? FAILED : CANCELED
    // A swap that failed has cost its fee all the same.
    const { gasFee } = (await fetchState({ backgroundApi, item: ended }).catch(() => null)) ?? {}
    return addFigures({ ...ended, status }, gasFee ? { state: status, gasFee } : null)
  }

  if (!outcome || checkIsPaidByServer(item)) {
    const state = await fetchState({ backgroundApi, item: ended })
    if (!state) return item
    if (isOpenSwap({ status: state.state })) return addSupportUrl(item, state)
    // "Cancelled" would read as if nothing had been paid.
    const isCalledOff = state.state === CANCELED && ended.txInfo.isPaid
    return addFigures({ ...ended, status: isCalledOff ? FAILED : state.state }, state)
  }
  return addFigures({ ...ended, status: SUCCESS }, await fetchFigures({ backgroundApi, item: ended }))
}

/** Whether the payment of an ended swap went otherwise after all: the newest blocks may be taken back. */
export function checkIsRevised({
  item,
  outcome,
}: {
  item: SwapHistoryItem
  outcome: TxOutcome | undefined
}): boolean {
  const { status, txInfo } = item
  switch (outcome?.state) {
    case undefined:
      return false
    case 'waiting':
      return true
    case 'failed':
      return status !== FAILED
    case 'cancelled':
      return status !== CANCELED
    case 'succeeded':
      // What the server failed to pay out has failed all the same.
      if (status === FAILED) return !checkIsPaidByServer(item)
      return status === CANCELED && outcome.txId !== txInfo.txId
  }
}

const checkIsPaidByServer = ({ txInfo, baseInfo: { fromToken, toToken } }: SwapHistoryItem): boolean =>
  txInfo.isPaidOutLater === true || txInfo.useOrderId === true || fromToken.networkId !== toToken.networkId

/** What the payment itself doesn't tell. */
export function readPayout(item: SwapHistoryItem): SwapTxInfo['payout'] {
  if (!checkIsPaidByServer(item)) return undefined
  if (isOpenSwap(item)) return 'waiting'
  return item.status === FAILED ? 'failed' : undefined
}

async function findOutcome({ backgroundApi, item }: Swap): Promise<TxOutcome | undefined> {
  const { txId } = item.txInfo
  if (!txId) return undefined
  return backgroundApi.serviceJournal.getTxOutcome({ ...(await getPayer({ backgroundApi, item })), txId })
}

export async function getPayer({ backgroundApi, item }: Swap): Promise<ApiAccount> {
  const { accountId, networkId } = item.accountInfo.sender
  return accountId
    ? getApiAccount({ backgroundApi, accountId, networkId })
    : { networkId, accountAddress: item.txInfo.sender }
}

function fetchState({ backgroundApi, item }: Swap): Promise<SwapTxState | null> {
  const { txInfo, baseInfo, swapInfo } = item
  return backgroundApi.callServer('fetchSwapState', {
    txId: txInfo.txId,
    protocol: swapInfo.protocol,
    provider: swapInfo.provider.provider,
    ctx: swapInfo.ctx,
    networkId: baseInfo.fromToken.networkId,
    toTokenAddress: baseInfo.toToken.contractAddress,
    receivedAddress: txInfo.receiver,
    orderId: txInfo.orderId,
  })
}

/** A lost answer, or a server that is a block behind, would leave the expected amount in place of the real one. */
async function fetchFigures(swap: Swap): Promise<SwapTxState | null> {
  for (const pause of pauses) {
    const state = await fetchState(swap).catch(() => undefined)
    if (state === null || state?.state === SUCCESS) return state
    await wait(pause)
  }
  return fetchState(swap).catch(() => null)
}

/** Needed most while nothing is paid out. The same item, where there is nothing new. */
function addSupportUrl(
  item: SwapHistoryItem,
  { swapOrderSupportUrl: supportUrl }: SwapTxState,
): SwapHistoryItem {
  const { swapInfo } = item
  if (!supportUrl || supportUrl === swapInfo.supportUrl) return item
  return { ...item, swapInfo: { ...swapInfo, supportUrl } }
}

/** What was expected isn't what came: where nobody tells, nothing stands there. */
function addFigures(item: SwapHistoryItem, state: SwapTxState | null): SwapHistoryItem {
  const hasBrought = item.status === SUCCESS || item.status === PARTIALLY_FILLED
  const { crossChainReceiveTxHash, dealReceiveAmount = '', gasFee, swapOrderSupportUrl } = state ?? {}
  const { txInfo, baseInfo, swapInfo } = item
  return {
    ...item,
    txInfo: {
      ...txInfo,
      receiverTransactionId: crossChainReceiveTxHash ?? txInfo.receiverTransactionId,
      gasFeeInNative: gasFee ?? txInfo.gasFeeInNative,
    },
    baseInfo: {
      ...baseInfo,
      toAmount: isAmount({ amount: dealReceiveAmount, decimals: baseInfo.toToken.decimals })
        ? dealReceiveAmount
        : hasBrought
          ? ''
          : baseInfo.toAmount,
    },
    swapInfo: { ...swapInfo, supportUrl: swapOrderSupportUrl ?? swapInfo.supportUrl },
  }
}
