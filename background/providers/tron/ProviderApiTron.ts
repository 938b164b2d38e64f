/*
 * Answers Tron sites: which accounts are connected, which nodes and chain to use, and signatures
 * for transactions and messages. Accounts and network are read from what the site is connected to,
 * without a page. A signature needs the site's account first, then opens a page for the user, and
 * goes back to the site. The notices to pages call the same reading methods, so an event has the
 * form of the answer to a question.
 */
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { TronEvent, TronNodes } from '@bridge/tronMessages'
import { web3Errors } from '@bridge/web3Errors'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DappRequest } from '@shared/types/dappRequest'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'

const mainNode = 'https://api.trongrid.io'
/** Of the test network Shasta. */
const testNode = 'https://api.shasta.trongrid.io'

/** What sites ask of a Tron wallet. They build and send their transactions by a library of their own. */
export class ProviderApiTron extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.tron

  // Accounts

  @dappMethod()
  async tron_requestAccounts(request: DappRequest): Promise<string[]> {
    // Connecting comes first, since the accounts are read from the connection. If it rejects, the
    // site gets the error and no list.
    await this.connectOnce(request)
    return this.tron_accounts(request)
  }

  @dappMethod()
  async tron_accounts(request: DappRequest): Promise<string[]> {
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    // A site without a connection gets an empty list and no error.
    return accounts?.map(({ account }) => account.address) ?? []
  }

  // The network: the main one until a site is connected

  private async findNetwork({ origin, scope }: DappRequest) {
    const [network] = await this.backgroundApi.serviceDApp.getConnectedNetworks({ origin, scope })
    // Only the first connected network counts.
    return network ?? presetNetworksMap.trx
  }

  @dappMethod()
  async tron_nodes(request: DappRequest): Promise<TronNodes> {
    // One host plays all four parts. Any test network leads to Shasta's node.
    const node = (await this.findNetwork(request)).isTestnet ? testNode : mainNode
    return { fullHost: node, fullNode: node, solidityNode: node, eventServer: node }
  }

  @dappMethod()
  async tron_chainId(request: DappRequest): Promise<string> {
    const { id: networkId } = await this.findNetwork(request)
    return networkHelpers.getNetworkChainId({ networkId, hex: true })
  }

  // Signatures

  /** Gives the transaction as nodes take it. The site sends it. */
  @dappMethod()
  async tron_signTransaction(request: DappRequest, transaction: unknown): Promise<unknown> {
    logRequest(request)
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    // Loaded at the first signature, so the code for reading transactions costs nothing before.
    const { readSiteTransaction } = await import('./readSiteTransaction')
    // Has to come before the page opens: a transaction that can't be read, or that isn't this
    // account's, is refused without asking the user.
    const encodedTx = readSiteTransaction({ transaction, from: account.address })
    const { rawTx } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx,
      accountId,
      networkId,
      signOnly: true,
    })
    // The signed transaction arrives as JSON text, while the site's library expects an object.
    return JSON.parse(rawTx)
  }

  @dappMethod()
  async signMessageV2(request: DappRequest, message: unknown): Promise<string> {
    logRequest(request)
    // Checked before the account is looked up, so bytes or a number are refused at once.
    if (typeof message !== 'string') throw web3Errors.rpc.invalidParams('The message has to be text')
    const { accountId, networkId } = await this.getSiteAccount(request)
    return this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage: { type: EMessageTypesTron.SIGN_MESSAGE_V2, message },
      accountId,
      networkId,
    })
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<TronEvent> => {
      // Read for the origin of the page that is told, so a site hears only of the accounts that it
      // is connected to.
      const accounts = await this.tron_accounts(this.ofPage(origin, 'tron_accounts'))
      return { method: 'wallet_events_accountChanged', params: { accounts } }
    }, targetOrigin)
  }

  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<TronEvent> => {
      // One request serves both questions, so nodes and chain are looked up for the same origin.
      const request = this.ofPage(origin, 'tron_nodes')
      const [nodes, chainId] = [await this.tron_nodes(request), await this.tron_chainId(request)]
      return { method: 'wallet_events_nodesChanged', params: { nodes, chainId } }
    }, targetOrigin)
  }
}
