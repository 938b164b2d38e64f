import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { DappRequest } from '@shared/types/dappRequest'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'

/** What sites ask of an Algorand account. They reach it through WalletConnect, whose sessions tell them of changes. */
export class ProviderApiAlgo extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.algo

  /** Gives each signed transaction, for the site to send; null for those that others sign. */
  @dappMethod()
  async algo_signTxn(request: DappRequest, transactions: unknown): Promise<(string | null)[]> {
    logRequest(request)
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    const [{ writeEncodedTx }, { readSiteTransactions }, { splitSignedTxs }] = await Promise.all([
      import('@chains/algo/transactions/encodedTx'),
      import('./readSiteTransactions'),
      import('./splitSignedTxs'),
    ])
    const group = readSiteTransactions({ transactions, address: account.address })
    const txs = group.filter((tx) => tx !== undefined)
    const { rawTx } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      // A list, also of one: it is signed as it is.
      encodedTx: txs.map(writeEncodedTx),
      accountId,
      networkId,
      signOnly: true,
    })
    const signed = splitSignedTxs({ rawTx, txs })
    return group.map((tx) => (tx && signed.shift()) ?? null)
  }

  notifyDappAccountsChanged(): void {}
  notifyDappChainChanged(): void {}
}
