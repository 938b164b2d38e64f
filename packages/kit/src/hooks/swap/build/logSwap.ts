/*
 * Turns a swap order and its swap info into flat analytics events for the fee estimate, the
 * sending and the creation of an order. All three loggers draw on one shared description, so
 * amounts, networks and provider are derived alike. The creation event also reads a flag held in
 * module memory, which it clears after its first call.
 */
import { ESwapTabSwitchType, EProtocolOfExchange } from '@shared/enums/swap'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ESwapEventAPIStatus } from '@shared/logger/scopes/SwapScope'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { SwapOrder } from './SwapOrder'

/**
 * `message` carries the error text of a failed send; `encodedTx` is absent for wraps and for plain
 * payments to a provider.
 */
type SentTx = {
  status: ESwapEventAPIStatus
  message?: string
  order: SwapOrder
  swapInfo: SwapTxInfo
  encodedTx?: unknown
}

function describeTx({ status, message = '', order, swapInfo, encodedTx = '' }: SentTx) {
  const { protocol, sender, receiver, swapBuildResData } = swapInfo
  const { result, orderId = '' } = swapBuildResData
  const isAcross = sender.token.networkId !== receiver.token.networkId
  // The limit protocol is tested first, so a limit order between two networks counts as LIMIT and
  // not as BRIDGE.
  const swapType =
    protocol === EProtocolOfExchange.LIMIT
      ? ESwapTabSwitchType.LIMIT
      : isAcross
        ? ESwapTabSwitchType.BRIDGE
        : ESwapTabSwitchType.SWAP
  // `router` is always a JSON string: a result without `routesData` gives "[]".
  return {
    status,
    message,
    orderId,
    swapType,
    slippage: String(order.slippage),
    router: JSON.stringify('routesData' in result ? (result.routesData ?? []) : []),
    fromNetworkId: sender.token.networkId,
    toNetworkId: receiver.token.networkId,
    fromTokenSymbol: sender.token.symbol,
    toTokenSymbol: receiver.token.symbol,
    fromTokenAmount: sender.amount,
    toTokenAmount: receiver.amount,
    provider: result.info.provider,
    providerName: result.info.providerName,
    networkId: order.networkId,
    accountId: order.accountId,
    encodedTx,
  }
}

export function logSwapEstimateFee({ isBatch, ...tx }: SentTx & { isBatch: boolean }): void {
  defaultLogger.swap.swapEstimateFee.swapEstimateFee({ ...describeTx(tx), isBatch })
}

export function logSwapSendTx(tx: SentTx): void {
  // `toTokenAmount` comes from the built result where there is one, so the quoted amount goes
  // along for comparison.
  defaultLogger.swap.swapSendTx.swapSendTx({
    ...describeTx(tx),
    fromAddress: tx.order.address,
    toAddress: tx.order.receivingAddress,
    quoteToTokenAmount: tx.order.quote.toAmount ?? '',
  })
}

/** Of this start of the app. */
let isFirstTime = true

/** Counts an order that was created, whatever becomes of it. */
export function logSwapCreateOrder({ order, swapInfo }: { order: SwapOrder; swapInfo: SwapTxInfo }): void {
  const { swapType, slippage, router, orderId, provider, providerName, ...tx } = describeTx({
    status: ESwapEventAPIStatus.SUCCESS,
    order,
    swapInfo,
  })
  defaultLogger.swap.createSwapOrder.swapCreateOrder({
    status: tx.status,
    fromTokenAmount: tx.fromTokenAmount,
    toTokenAmount: tx.toTokenAmount,
    quoteToTokenAmount: order.quote.toAmount ?? '',
    fromAddress: order.address,
    toAddress: order.receivingAddress,
    swapProvider: provider,
    swapProviderName: providerName,
    swapType,
    slippage,
    sourceChain: tx.fromNetworkId,
    receivedChain: tx.toNetworkId,
    sourceTokenSymbol: tx.fromTokenSymbol,
    receivedTokenSymbol: tx.toTokenSymbol,
    feeType: String(order.quote.fee?.percentageFee ?? 0),
    router,
    isFirstTime,
    createFrom: order.createFrom,
    orderId,
  })
  // Cleared only after the event has read it: the first order logs true, later ones false until
  // the app restarts.
  isFirstTime = false
}
