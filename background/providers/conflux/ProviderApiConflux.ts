/*
 * Answers a site's Conflux requests with the account and network that the site is connected to.
 * Payments and messages end in a page where the user decides, and methods without a handler here
 * go to the network's node through `rpcCall`. Events for pages are built with the same account and
 * chain methods that sites call, so a page is told what it would get by asking.
 */
import type { ConfluxEvent } from '@bridge/confluxMessages'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { autoFixPersonalSignMessage } from '@shared/helpers/autoFixPersonalSignMessage'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DappRequest } from '@shared/types/dappRequest'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { toNodeError } from '../toNodeError'

/** What sites ask of a Conflux wallet. */
export class ProviderApiConflux extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.conflux

  // Accounts

  @dappMethod()
  async cfx_requestAccounts(request: DappRequest): Promise<string[]> {
    // Has to finish first, as the accounts are then read from the stored connection and not from
    // its result.
    await this.connectOnce(request)
    return this.cfx_accounts(request)
  }

  @dappMethod()
  async cfx_accounts(request: DappRequest): Promise<string[]> {
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    // A site without a connection gets an empty list, not an error.
    return accounts?.map(({ account }) => account.address) ?? []
  }

  // The network. Its own id says which one it is, and the wallet works with no node of another.

  @dappMethod()
  async cfx_chainId(request: DappRequest): Promise<string> {
    // The same number as `cfx_netVersion` in hex form: 1029 becomes `0x405`.
    return `0x${BigInt(await this.cfx_netVersion(request)).toString(16)}`
  }

  @dappMethod()
  cfx_netVersion(request: DappRequest): Promise<string> {
    return this.findChainId(request, presetNetworksMap.cfx.id)
  }

  // Payments and messages

  /** Gives the transaction's id. */
  @dappMethod()
  async cfx_sendTransaction(request: DappRequest, transaction: unknown): Promise<string> {
    logRequest(request)
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    // Sender and chain id come from the connection, so the site's transaction is read against them
    // and doesn't decide them.
    const chainId = networkHelpers.getNetworkChainId({ networkId })
    const { readSiteTransaction } = await import('./readSiteTransaction')
    const encodedTx = readSiteTransaction({ transaction, from: account.address, chainId })
    // Signs and sends in one go, as `signOnly` isn't set, so the returned id is that of a
    // transaction already handed on.
    const { txid } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx,
      accountId,
      networkId,
    })
    return txid
  }

  /**
   * The text comes first and the address second, the other way round than in
   * `cfx_signTypedData_v4`.
   */
  @dappMethod()
  async personal_sign(request: DappRequest, text: unknown, address: unknown): Promise<string> {
    logRequest(request)
    // Checked before the message is repaired, which works on strings; anything else gets an error
    // that the site can understand.
    if (typeof text !== 'string') throw web3Errors.rpc.invalidParams('The message has to be text')
    const message = autoFixPersonalSignMessage({ message: text })
    return this.sign({ request, address, unsignedMessage: { type: EMessageTypesEth.PERSONAL_SIGN, message } })
  }

  /** The data is that of EIP-712, with a domain of Conflux's own name. */
  @dappMethod()
  async cfx_signTypedData_v4(request: DappRequest, address: unknown, data: unknown): Promise<string> {
    logRequest(request)
    const { readSiteTypedData } = await import('../evm/readSiteMessage')
    return this.sign({ request, address, unsignedMessage: readSiteTypedData(data) })
  }

  /**
   * Both kinds of message end here, so the check of the address holds for each of them.
   */
  private async sign({
    request,
    address,
    unsignedMessage,
  }: {
    request: DappRequest
    /** As the site names the account. */
    address: unknown
    unsignedMessage: UnsignedMessage
  }): Promise<string> {
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    const { shortenAddress } = await import('@chains/cfx/addresses/cfxAddress')
    // A site may leave the address out, and the connected account signs. Otherwise it is shortened
    // first, since Conflux also has a longer spelling of the same address; the comparison needs
    // `account.address` to be in the short form.
    if (address != null && shortenAddress(String(address)) !== account.address) {
      throw web3Errors.provider.unauthorized('The site is not connected to this address')
    }
    return this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage,
      accountId,
      networkId,
    })
  }

  /** The network's node answers whatever else a site wants to know. */
  override async rpcCall(request: DappRequest): Promise<unknown> {
    const { origin, data } = request
    const { method, params } = data
    // The question goes to the network of the site's connected account, whatever the site says in
    // its parameters.
    const { networkId } = await this.getSiteAccount(request)
    const { serviceDApp } = this.backgroundApi
    // Passes on the method and its parameters alone, not the rest of the site's request.
    const question = { networkId, request: { method, params }, origin }
    // The answers come as a list, and one question has one answer, the first. A failure is turned
    // into the error form meant for sites before it is thrown on.
    const [answer] = await serviceDApp.proxyRPCCall(question).catch((error: unknown) => {
      throw toNodeError(error)
    })
    return answer
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // The accounts are looked up by the origin handed to the callback, so a page hears of its own
    // connection. After a disconnection the list is empty.
    send(async ({ origin }): Promise<ConfluxEvent> => {
      const accounts = await this.cfx_accounts(this.ofPage(origin, 'cfx_accounts'))
      return { method: 'wallet_events_accountChanged', params: { accounts } }
    }, targetOrigin)
  }

  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<ConfluxEvent> => {
      const request = this.ofPage(origin, 'cfx_chainId')
      // One chain in two forms, hex for `chainId` and as `cfx_netVersion` gives it for
      // `networkId`. Both are asked for the same origin, so they speak of the same connection.
      const [chainId, networkId] = [await this.cfx_chainId(request), await this.cfx_netVersion(request)]
      return { method: 'wallet_events_chainChanged', params: { chainId, networkId } }
    }, targetOrigin)
  }
}
