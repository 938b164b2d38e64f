/*
 * Declares the swap events, one scene for each, with both the server and the local log as targets.
 * All methods take the same wide SwapEvent, whose fields are all optional, and narrow it with
 * pickFields to a list of their own. That list decides what an event reports: a field that the
 * caller sets but the list doesn't name still compiles, yet isn't picked. The status enum is
 * exported again here, so callers can fill in an event without importing from swapEvents.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer, pickFields } from '../base'
import type { SwapEvent } from './swapEvents'

export { ESwapEventAPIStatus } from './swapEvents'

class CreateOrderScene extends BaseScene {
  @LogToServer() @LogToLocal() swapCreateOrder(event: SwapEvent) {
    // The amount the quote promised and the order's own toTokenAmount are both picked, so a
    // difference between them shows within one entry. Chains and providers go by sourceChain and
    // swapProvider here, but by fromNetworkId and provider in the fee and send events; orderId is
    // the name all three share.
    return pickFields(
      event,
      'orderId',
      'quoteToTokenAmount',
      'fromTokenAmount',
      'toTokenAmount',
      'fromAddress',
      'toAddress',
      'status',
      'message',
      'isFirstTime',
      'swapType',
      'sourceChain',
      'receivedChain',
      'sourceTokenSymbol',
      'receivedTokenSymbol',
      'swapProvider',
      'swapProviderName',
      'feeType',
      'router',
      'slippage',
      'createFrom',
    )
  }
}

class SelectTokenScene extends BaseScene {
  @LogToServer() @LogToLocal() selectToken(event: SwapEvent) {
    return pickFields(event, 'selectFrom')
  }
}

class ProviderChangeScene extends BaseScene {
  @LogToServer() @LogToLocal() providerChange(event: SwapEvent) {
    return pickFields(event, 'changeFrom', 'changeTo')
  }
}

class CancelLimitOrderScene extends BaseScene {
  @LogToServer() @LogToLocal() cancelLimitOrder(event: SwapEvent) {
    // No orderId is picked, even if the caller sets one: the entry describes the order by its
    // chain, its two token symbols and the amount sold.
    return pickFields(
      event,
      'cancelFrom',
      'chain',
      'sourceTokenSymbol',
      'receivedTokenSymbol',
      'sellTokenAmount',
    )
  }
}

class CleanSwapOrderScene extends BaseScene {
  @LogToServer() @LogToLocal() cleanSwapOrder(event: SwapEvent) {
    return pickFields(event, 'cleanFrom')
  }
}

class SwapQuoteScene extends BaseScene {
  @LogToServer() @LogToLocal() swapQuote(event: SwapEvent) {
    // A quote reports quoteType and slippageSetting where the order events have swapType and
    // slippage. The setting is 'auto' or 'custom', not the slippage value. providerQuoteResult
    // stays a list, so one entry can hold amounts from some providers and error messages from
    // others.
    return pickFields(
      event,
      'walletType',
      'status',
      'message',
      'quoteType',
      'slippageSetting',
      'sourceChain',
      'receivedChain',
      'sourceTokenSymbol',
      'receivedTokenSymbol',
      'isAddReceiveAddress',
      'isSmartMode',
      'providerQuoteResult',
      'fromAddress',
      'toAddress',
    )
  }
}

class EnterSwapScene extends BaseScene {
  @LogToServer() @LogToLocal() enterSwap(event: SwapEvent) {
    return pickFields(event, 'enterFrom')
  }
}

class SwapEstimateFeeScene extends BaseScene {
  @LogToServer() @LogToLocal() swapEstimateFee(event: SwapEvent) {
    // Nearly the list of swapSendTx, so keep the two in step where they overlap. Only this one has
    // isBatch; only the other has fromAddress, toAddress and quoteToTokenAmount.
    return pickFields(
      event,
      'status',
      'orderId',
      'message',
      'swapType',
      'slippage',
      'router',
      'fromNetworkId',
      'toNetworkId',
      'fromTokenSymbol',
      'toTokenSymbol',
      'fromTokenAmount',
      'toTokenAmount',
      'provider',
      'providerName',
      'networkId',
      'accountId',
      'encodedTx',
      'isBatch',
    )
  }
}

class SwapSendTxScene extends BaseScene {
  @LogToServer() @LogToLocal() swapSendTx(event: SwapEvent) {
    return pickFields(
      event,
      'status',
      'message',
      'swapType',
      'slippage',
      'router',
      'fromNetworkId',
      'toNetworkId',
      'fromTokenSymbol',
      'toTokenSymbol',
      'fromTokenAmount',
      'toTokenAmount',
      'provider',
      'providerName',
      'orderId',
      'networkId',
      'accountId',
      'encodedTx',
      'fromAddress',
      'toAddress',
      'quoteToTokenAmount',
    )
  }
}

export class SwapScope extends BaseScope {
  readonly scopeName = EScopeName.swap
  /**
   * Scene and method names differ here: a call reads createSwapOrder.swapCreateOrder(event). In
   * the other scenes of this scope both names are the same.
   */
  readonly createSwapOrder = this.createScene('createSwapOrder', CreateOrderScene)
  readonly selectToken = this.createScene('selectToken', SelectTokenScene)
  readonly providerChange = this.createScene('providerChange', ProviderChangeScene)
  readonly cancelLimitOrder = this.createScene('cancelLimitOrder', CancelLimitOrderScene)
  readonly cleanSwapOrder = this.createScene('cleanSwapOrder', CleanSwapOrderScene)
  readonly swapQuote = this.createScene('swapQuote', SwapQuoteScene)
  readonly enterSwap = this.createScene('enterSwap', EnterSwapScene)
  readonly swapEstimateFee = this.createScene('swapEstimateFee', SwapEstimateFeeScene)
  readonly swapSendTx = this.createScene('swapSendTx', SwapSendTxScene)
}
