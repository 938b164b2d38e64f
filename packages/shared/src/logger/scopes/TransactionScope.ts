/*
 * Declares the events of receiving, sending and coin selection. The receive event targets the
 * server only and the others the local log only, so none goes to both. Send events return their
 * argument as it is, while the other two scenes build the payload from named fields.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer, pickFields } from '../base'

class ReceiveScene extends BaseScene {
  @LogToServer() showReceived(event: { walletType: string; isSuccess: boolean; failedReason: string }) {
    return pickFields(event, 'walletType', 'isSuccess', 'failedReason')
  }
}

type SentToken = { tokenType: 'Token' | 'NFT'; tokenSymbol?: string; tokenAddress?: string }

class SendScene extends BaseScene {
  @LogToLocal() sendSelect(event: SentToken & { network: string }) {
    return event
  }

  @LogToLocal() addressInput(event: { addressInputMethod?: string }) {
    return event
  }

  @LogToLocal() amountInput(event: SentToken) {
    return event
  }

  @LogToLocal({ level: 'warn' }) rawTxFetchFailed(event: {
    network: string
    txids: readonly string[]
    error: string
    attemptNumber: number
    retriesLeft: number
  }) {
    return event
  }
}

type CoinSelection = {
  utxos: unknown
  outputs: unknown
  feeRate: unknown
  network: unknown
  changeAddress: unknown
  txType: unknown
  baseFee?: unknown
  dustThreshold?: unknown
}

class CoinSelectScene extends BaseScene {
  @LogToLocal() coinSelectFailed(selection: CoinSelection, error?: Error) {
    // An Error's message and stack are not enumerable, so JSON.stringify would turn the bare
    // object into {}; copying both into a plain object keeps them. Without an error, the && yields
    // undefined instead of failing on error.message.
    return {
      ...pickFields(
        selection,
        'utxos',
        'outputs',
        'feeRate',
        'network',
        'changeAddress',
        'txType',
        'baseFee',
        'dustThreshold',
      ),
      error: error && { message: error.message, stack: error.stack },
    }
  }
}

export class TransactionScope extends BaseScope {
  readonly scopeName = EScopeName.transaction
  readonly receive = this.createScene('receive', ReceiveScene)
  readonly send = this.createScene('send', SendScene)
  readonly coinSelect = this.createScene('coinSelect', CoinSelectScene)
}
