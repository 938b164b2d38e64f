/*
 * Answers the requests of sites for Alephium: connecting, paying, signing and calls to the node.
 * Everything that signs a transaction goes through `confirm`, which takes the connected account,
 * reads the site's parameters, lets the user decide and describes what was signed. The account and
 * the network come from the site's connection, so a site that has none is refused, save in the
 * methods for connecting, disconnecting and `account`. The class keeps no state of its own beyond
 * that of its base, and loads the larger chain modules only when a request needs them.
 */
import type { AlephiumEvent, AlephiumSiteAccount } from '@bridge/alephiumMessages'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import type { EAlphTxType } from '@chains/alph/transactions/encodedTx'
import { readFields } from '@shared/helpers/readFields'
import type { DappRequest } from '@shared/types/dappRequest'
import type { SignedTx } from '@shared/types/signedTx'
import type { ConnectedAccount } from '../../services/dapp/connections/getConnectedAccounts'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { checkEnableParams } from './checkEnableParams'

/** A message that isn't hashed could be the id of a transaction, and its signature would pay. */
const messageHashers: readonly unknown[] = ['alephium', 'sha256', 'blake2b']

/** What the network takes for sending. */
const readSigned = ({ rawTx }: SignedTx): { unsignedTx: string; signature: string } => JSON.parse(rawTx)

/** What sites ask of an Alephium wallet, in the form of the chain's own library. */
export class ProviderApiAlph extends ProviderApiBase {
  /**
   * Also the scope of the requests that `ofPage` makes, by which the connection of a site is
   * looked up.
   */
  readonly providerName = IInjectedProviderNames.alephium

  // Accounts

  @dappMethod()
  async enable(request: DappRequest, options: unknown): Promise<AlephiumSiteAccount> {
    logRequest(request)
    // Comes before the user is asked, so options that can't be met, such as address group 1, open
    // no window.
    checkEnableParams(options)
    await this.connectOnce(request)
    // `connectOnce` may end with an empty list if no account was chosen. `getAccountsInfo` then
    // throws instead of handing on undefined.
    return this.wrapperConnectAccount((await this.getAccountsInfo(request))[0])
  }

  /** The user may choose another account. */
  @dappMethod()
  async unsafeEnable(request: DappRequest, options: unknown): Promise<AlephiumSiteAccount> {
    logRequest(request)
    checkEnableParams(options)
    // `connectOnce` would return the present account at once, so the window is opened directly.
    await this.askToConnect(request)
    return this.wrapperConnectAccount((await this.getAccountsInfo(request))[0])
  }

  /** Nothing for a site that isn't connected. */
  @dappMethod()
  async account(request: DappRequest): Promise<AlephiumSiteAccount | undefined> {
    // Asks the service itself, as `getAccountsInfo` would throw for a site without a connection.
    // `notifyDappAccountsChanged` needs undefined in that case.
    const [connected] = (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    return connected && this.wrapperConnectAccount(connected)
  }

  @dappMethod()
  async disconnect({ origin }: DappRequest): Promise<void> {
    await this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  }

  private async wrapperConnectAccount({
    account: { address, pub: publicKey = '' },
  }: ConnectedAccount): Promise<AlephiumSiteAccount> {
    const { groupOfAddress } = await import('@alephium/web3')
    // The group isn't stored with the account but worked out from its address.
    return { keyType: 'default', address, publicKey, group: groupOfAddress(address) }
  }

  // Transactions

  private async confirm({
    request,
    type,
    params,
    signOnly,
  }: {
    request: DappRequest
    /**
     * The template type takes the plain values of the enum, such as 'Transfer', so the enum is
     * imported as a type only.
     */
    type: `${EAlphTxType}`
    params: unknown
    /**
     * Left out by the methods that always send. Only `_signUnsignedTx` sets it.
     */
    signOnly?: boolean
  }) {
    // Comes first, so for a site that isn't connected nothing is read and no window opens.
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    const { address: signerAddress, pub: publicKey = '' } = account
    const { backgroundApi } = this
    const { readSiteTransaction } = await import('./readSiteTransaction')
    // The connected address goes in with the parameters: a request that names another signer is
    // refused here, before the user sees it.
    const encodedTx = readSiteTransaction({ type, params, signerAddress })
    if (type === 'DeployContract') {
      // What the node refuses, the user needn't see.
      const { serializeUnsignedTransaction } =
        await import('@chains/alph/transactions/serializeUnsignedTransaction')
      // Only a failure matters here. The result is dropped, and the contract is later described
      // from the transaction that was signed.
      await serializeUnsignedTransaction({ encodedTx, publicKey, networkId, backgroundApi })
    }
    const signedTx = await backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx,
      accountId,
      networkId,
      signOnly,
    })
    // From here on the answer rests on what was signed and not on what the site asked for, so its
    // id and fee belong to that very transaction.
    const signed = readSigned(signedTx)
    const { describeSignedTx } = await import('./describeSignedTx')
    return { ...signed, ...describeSignedTx({ ...signed, signerAddress }) }
  }

  @dappMethod()
  async signAndSubmitTransferTx(request: DappRequest, params: unknown) {
    logRequest(request)
    return this.confirm({ request, type: 'Transfer', params })
  }

  /**
   * The answer has the sender's group as `groupIndex` and no `toGroup`. The contract is described
   * from the signed transaction, after the user has agreed.
   */
  @dappMethod()
  async signAndSubmitDeployContractTx(request: DappRequest, params: unknown) {
    logRequest(request)
    const {
      fromGroup: groupIndex,
      toGroup: _,
      ...signed
    } = await this.confirm({
      request,
      type: 'DeployContract',
      params,
    })
    const { describeContract } = await import('./describeContract')
    return { ...signed, groupIndex, ...describeContract(signed) }
  }

  /**
   * Renames the group as for a contract, but adds nothing else, as a script makes no answer of its
   * own here.
   */
  @dappMethod()
  async signAndSubmitExecuteScriptTx(request: DappRequest, params: unknown) {
    logRequest(request)
    const {
      fromGroup: groupIndex,
      toGroup: _,
      ...signed
    } = await this.confirm({
      request,
      type: 'ExecuteScript',
      params,
    })
    return { ...signed, groupIndex }
  }

  /** One that the site has had built. */
  @dappMethod()
  async signAndSubmitUnsignedTx(request: DappRequest, params: unknown) {
    return this._signUnsignedTx(request, params, false)
  }

  /**
   * The site gets the signature and sends the transaction itself.
   */
  @dappMethod()
  async signUnsignedTx(request: DappRequest, params: unknown) {
    return this._signUnsignedTx(request, params, true)
  }

  private async _signUnsignedTx(request: DappRequest, params: unknown, signOnly: boolean) {
    logRequest(request)
    return this.confirm({ request, type: 'UnsignedTx', params, signOnly })
  }

  // Messages

  @dappMethod()
  async signMessage(request: DappRequest, asked: unknown): Promise<{ signature: string }> {
    logRequest(request)
    const { message, messageHasher, signerAddress } = readFields(asked)
    // The list is typed as unknown so that `includes` takes a value not yet checked. A missing
    // hasher is refused just like 'identity'.
    if (typeof message !== 'string' || !messageHashers.includes(messageHasher)) {
      throw web3Errors.rpc.invalidParams('The wallet does not sign this kind of message')
    }
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    // The site must name the account that it is connected with. A missing address is refused, too,
    // so no other account signs in its place.
    if (signerAddress !== account.address) throw web3Errors.provider.unauthorized()
    // `includes` doesn't narrow the type, hence `String`, which changes nothing: the hasher is one
    // of the three texts by now.
    const signature = await this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage: { type: String(messageHasher), message },
      accountId,
      networkId,
    })
    return { signature }
  }

  // Reads

  /** A call of the network's node, as the chain's library names it. */
  @dappMethod()
  async requestNode(request: DappRequest, call: unknown): Promise<unknown> {
    // The network is that of the connected account. The call itself names only a path, a method
    // and parameters.
    const { networkId } = await this.getSiteAccount(request)
    const { path, method, params } = readFields(call)
    // `params` may not be left out: a call without any has to pass an empty list.
    if (typeof path !== 'string' || typeof method !== 'string' || !Array.isArray(params)) {
      throw web3Errors.rpc.invalidParams()
    }
    const { callAlephium } = await import('@chains/alph/client/askAlephium')
    return callAlephium({ backgroundApi: this.backgroundApi, networkId, path, method, params })
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // A function and not a finished message, because one notice may go to many pages and the
    // account depends on the origin of each.
    send(async ({ origin }): Promise<AlephiumEvent> => {
      const request = this.ofPage(origin, 'account')
      // For a site that is no longer connected `account` is undefined, and that is how its page
      // learns of the end.
      return { method: 'wallet_events_accountChanged', params: { account: await this.account(request) } }
    }, targetOrigin)
  }

  /** Sites get accounts of the main network only. */
  notifyDappChainChanged(): void {}
}
