/*
 * Answers TON Connect requests from sites. Connecting checks the site's manifest first, then asks
 * for the connection and describes the account; a reload goes through `restoreConnection`, which
 * asks nothing of the user. The signing methods and the payment read what the site wants, take its
 * connected account and open a dialog. Pages are told of a new account and of a new network by two
 * separate events.
 */
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { tonDevice } from '@bridge/tonMessages'
import type { TonDevice, TonEvent, TonProof, TonSiteAccount } from '@bridge/tonMessages'
import { web3Errors } from '@bridge/web3Errors'
import { vaultFactory } from '@chains/vaultFactory'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { DappRequest } from '@shared/types/dappRequest'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { dappMethod } from '../dappMethod'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'

const { bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers

/**
 * Whole seconds, rounded down: 1700000000999 ms gives 1700000000.
 */
const readSeconds = () => Math.floor(Date.now() / 1000)

/** What sites ask by TON Connect. */
export class ProviderApiTon extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.ton

  @dappMethod()
  getDeviceInfo(): TonDevice {
    // A copy with the running app's version put in; the shared description stays as it is.
    return { ...tonDevice, appVersion: platformEnv.version }
  }

  // Accounts

  /** A proof that the site wants beside it is asked for by `signProof`. */
  @dappMethod()
  async connect(request: DappRequest, _protocolVersion: unknown, wish: unknown): Promise<TonSiteAccount> {
    const { checkManifest } = await import('./checkManifest')
    // Comes before the connection: a site whose manifest is missing or belongs to another host is
    // turned away first.
    await checkManifest({ wish, origin: request.origin })
    await this.connectOnce(request)
    // Read only now, since before `connectOnce` the site may have no account. Of several, the
    // first is described.
    const [{ account }] = await this.getAccountsInfo(request)
    return this.describe(account)
  }

  /** After a page was loaded anew. Nothing for a site that isn't connected. */
  @dappMethod()
  async restoreConnection(request: DappRequest): Promise<TonSiteAccount | undefined> {
    // The missing list is replaced by an empty one, so a site that isn't connected gets
    // `undefined` where `connect` would fail.
    const [connected] = (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    return connected && this.describe(connected.account)
  }

  private async describe(account: NetworkAccount): Promise<TonSiteAccount> {
    const { describeAccount } = await import('./describeAccount')
    return describeAccount(account)
  }

  @dappMethod()
  async disconnect({ origin }: DappRequest): Promise<void> {
    await this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  }

  // Messages

  /** The signature is hex. */
  @dappMethod()
  async signData(request: DappRequest, asked: unknown): Promise<{ signature: string; timestamp: number }> {
    const { readSiteData } = await import('./readSiteData')
    const { message, schemaCrc } = readSiteData(asked)
    const { accountId, networkId } = await this.getSiteAccount(request)
    // Taken once, because the time is part of what is signed. The site needs the same number to
    // check the signature, so reading the clock again for the answer could make it fail.
    const timestamp = readSeconds()
    const payload = { schemaCrc, timestamp }
    const unsignedMessage = { type: EMessageTypesTon.SIGN_DATA, message, payload }
    const question = { request, accountId, networkId, unsignedMessage }
    const signature = await this.backgroundApi.serviceDApp.openSignMessageModal(question)
    return { signature, timestamp }
  }

  @dappMethod()
  async signProof(request: DappRequest, asked: unknown): Promise<TonProof> {
    const { payload: message } = readFields(asked)
    // Refused before the account is looked up and before any dialog.
    if (typeof message !== 'string') throw web3Errors.rpc.invalidParams('A proof needs a payload')
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    const timestamp = readSeconds()
    const appDomain = request.origin.replace(/^https?:\/\//i, '')
    const payload = { isProof: true, timestamp, appDomain, address: account.address }
    const unsignedMessage = { type: EMessageTypesTon.SIGN_PROOF, message, payload }
    const question = { request, accountId, networkId, unsignedMessage }
    const signature = await this.backgroundApi.serviceDApp.openSignMessageModal(question)
    // Here the signature is turned from hex into base64, unlike in `signData`. The domain and time
    // are the signed ones, and the length counts UTF-8 bytes, not letters: 12 for `site.example`.
    return {
      signature: bytesToText(hexToBytes(signature), 'base64'),
      timestamp,
      domain: { lengthBytes: utf8ToBytes(appDomain).length, value: appDomain },
    }
  }

  // Payments

  /** Gives the signed message to the account's contract: a bag of cells in base64. */
  @dappMethod()
  async sendTransaction(request: DappRequest, transaction: unknown): Promise<string> {
    const { account, accountId, networkId } = await this.getSiteAccount(request)
    const { readSiteTransaction } = await import('./readSiteTransaction')
    // The connected account is handed in as the sender, so the account has to be known before the
    // transaction is read.
    const encodedTx = readSiteTransaction({ transaction, from: account.address })
    // By the network's time. The user can't agree to what has run out.
    const vault = await vaultFactory.getVault({ accountId, networkId })
    // Awaited before the dialog opens: if it throws, the user is asked nothing. The dialog then
    // gets this same `encodedTx`.
    await vault.renewUnsignedTx({ encodedTx })
    const { rawTx } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx,
      accountId,
      networkId,
    })
    return rawTx
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<TonEvent> => {
      const request = this.ofPage(origin, 'restoreConnection')
      // A failure counts as no account. The page still gets its event, with `params` undefined,
      // and doesn't go on showing an account that may be gone.
      const params = await this.restoreConnection(request).catch(() => undefined)
      return { method: 'wallet_events_accountChanged', params }
    }, targetOrigin)
  }

  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<TonEvent> => {
      const { serviceDApp } = this.backgroundApi
      // The network is that of the first connected account. Without one the event goes out all the
      // same, with `params` undefined.
      const [account] =
        (await serviceDApp.getConnectedAccountsInfo({ origin, scope: this.providerName })) ?? []
      return { method: 'wallet_events_networkChange', params: account?.networkId }
    }, targetOrigin)
  }
}
