import { convertFeeEstimate } from '@chains/base/fees/convertFeeEstimate'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

type TransactionOfAccount = { accountId: string; networkId: string; encodedTx?: unknown }

type FeeRequest = TransactionOfAccount & {
  accountAddress: string
  /** What the account sends before it and isn't in a block yet: a swap fails without its approval. */
  precedingTxs?: unknown[]
}

export class ServiceGas extends ServiceBase {
  /** What the estimate needs of a transaction. An empty one asks for the network's prices alone. */
  @backgroundMethod()
  async buildEstimateFeeParams({ accountId, networkId, encodedTx }: TransactionOfAccount) {
    const vault = await vaultFactory.getVault({ accountId, networkId })
    const isEmpty = isPlainObject(encodedTx) && Object.keys(encodedTx).length === 0
    return vault.buildEstimateFeeParams({ encodedTx: isEmpty ? undefined : encodedTx })
  }

  /** Takes what `buildEstimateFeeParams` gives. */
  @backgroundMethod()
  async estimateFee({ accountId, networkId, ...request }: FeeRequest): Promise<EstimateFeeResult> {
    const vault = await vaultFactory.getVault({ accountId, networkId })
    try {
      const reply = await vault.estimateFee({ ...request, accountId, networkId })
      const { common, ...levels } = convertFeeEstimate(reply.data.data)
      // In another coin, or with other decimals than its own, a fee would look smaller than it is.
      const { decimals: nativeDecimals, symbol: nativeSymbol } = await vault.getNetwork()
      return { ...levels, common: { ...common, nativeDecimals, nativeSymbol } }
    } catch (error) {
      // A node refuses here what it would refuse to take, and says so in English.
      const message = vault.readRefusal(error)?.message
      throw message ? new KelvraError({ message }) : error
    }
  }
}
