/*
 * Answers a site's calls for the user's Nostr key: who the user is, signatures, and encrypted
 * messages. The methods that use the key take the first connected account and check their input,
 * then either go straight to serviceNostr or open a page through askUser. Which way it goes
 * depends on a cached password, on whether the wallet is a hardware one, and on what the user has
 * allowed before, which serviceNostr is asked by account and origin. The state held here is the
 * queue for decrypting.
 */
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { findNostrSignIn } from '@shared/helpers/findNostrSignIn'
import { isNostrEvent } from '@shared/helpers/isNostrEvent'
import { readFields } from '@shared/helpers/readFields'
import { EDAppConnectionModal } from '@shared/routes/modals/EDAppConnectionModal'
import { EModalRoutes } from '@shared/routes/modals/EModalRoutes'
import type { NostrPageQuery } from '@shared/types/nostrPageQuery'
import type { DappRequest } from '@shared/types/dappRequest'
import { createAccountNotice } from '../createAccountNotice'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import { SiteTurns } from '../SiteTurns'
import { relays } from './relays'

/**
 * Only the type counts, so an empty text passes.
 */
function readText(value: unknown): string {
  if (typeof value === 'string') return value
  throw web3Errors.rpc.invalidInput()
}

/** A public key or a hash. */
function readKey(value: unknown): string {
  // The pattern is bound at both ends, so 63 or 65 digits fail, and so does a leading 0x. Capitals
  // pass and are kept as they are.
  if (typeof value === 'string' && /^[\da-f]{64}$/i.test(value)) return value
  throw web3Errors.rpc.invalidInput('Not 64 hex digits')
}

/** What sites ask of the user's Nostr key. */
export class ProviderApiNostr extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.nostr

  /** A site that wants a whole inbox read would else have as many pages opened. */
  private readonly decryptTurns = new SiteTurns(1)

  // The key

  async nostr_account(request: DappRequest): Promise<{ npub: string; pubkey: string } | null> {
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    if (!accounts?.length) return null
    const [{ account }] = accounts
    return { npub: account.address, pubkey: account.pub ?? '' }
  }

  @dappMethod()
  async getPublicKey(request: DappRequest): Promise<string> {
    // Connecting comes first, as nostr_account finds nothing for a site without a connection.
    await this.connectOnce(request)
    return (await this.nostr_account(request))?.pubkey ?? ''
  }

  /** Who connects a site anew hasn't allowed it anything more yet. */
  protected override async askToConnect(request: DappRequest): Promise<void> {
    // Runs before the page opens, so that earlier permissions are gone even if the user then
    // declines.
    this.backgroundApi.serviceNostr.forgetSite(request.origin)
    await super.askToConnect(request)
  }

  @dappMethod()
  getRelays() {
    return relays
  }

  private async findAccount(request: DappRequest) {
    // The first account counts, as in nostr_account, so that the key a site is told is the one
    // that signs.
    const [{ accountInfo }] = await this.getAccountsInfo(request)
    const { accountId = '', networkId = '', walletId = '' } = accountInfo
    return { accountId, networkId, walletId }
  }

  private askUser(request: DappRequest, params: NostrPageQuery): Promise<unknown> {
    const screens = [EModalRoutes.DAppConnectionModal, EDAppConnectionModal.NostrSignEventModal]
    return this.backgroundApi.serviceDApp.openModal({ request, screens, params, fullScreen: true })
  }

  private async isUnlocked(): Promise<boolean> {
    return Boolean(await this.backgroundApi.servicePassword.getCachedPassword())
  }

  // Signatures

  @dappMethod()
  async signEvent(request: DappRequest): Promise<unknown> {
    logRequest(request)
    const { event } = readFields(request.data.params)
    if (!isNostrEvent(event)) throw web3Errors.rpc.invalidInput()
    const account = await this.findAccount(request)
    const { serviceNostr } = this.backgroundApi
    const isAllowed =
      // Other servers' accounts aren't the site's.
      findNostrSignIn({ event, origin: request.origin }) === undefined &&
      (await this.isUnlocked()) &&
      !accountHelpers.isHwWallet(account) &&
      (await serviceNostr.getAutoSignStatus(account.accountId, request.origin))
    if (!isAllowed) return this.askUser(request, { ...account, event })
    // The checks above take time, and the request may have been given up meanwhile. Nothing is
    // signed for it then.
    request.signal?.throwIfAborted()
    return (await serviceNostr.signEvent({ ...account, event })).data
  }

  /** The hash may be that of anything, so that the user is always asked. */
  @dappMethod()
  async signSchnorr(request: DappRequest): Promise<unknown> {
    logRequest(request)
    const account = await this.findAccount(request)
    return this.askUser(request, { ...account, sigHash: readKey(request.data.params) })
  }

  // Private messages

  /** Devices ask by themselves. */
  private async canAnswerAtOnce(account: { walletId: string }): Promise<boolean> {
    return (await this.isUnlocked()) || accountHelpers.isHwWallet(account)
  }

  @dappMethod()
  async encrypt(request: DappRequest): Promise<string> {
    logRequest(request)
    const account = await this.findAccount(request)
    const fields = readFields(request.data.params)
    // Both fields are checked before a page can open, so the user isn't asked about a message that
    // can't be encrypted.
    const message = { pubkey: readKey(fields.pubkey), plaintext: readText(fields.plaintext) }
    const { serviceNostr } = this.backgroundApi
    // With the wallet locked, the page does the encrypting and its answer comes back untyped,
    // hence readText.
    const encryptedData = (await this.canAnswerAtOnce(account))
      ? (await serviceNostr.encrypt({ ...account, ...message })).data
      : readText(await this.askUser(request, { ...account, ...message }))
    // Both ways meet here, so the service gets the text along with its encrypted form whether or
    // not a page was opened. The site has its answer only after this.
    await serviceNostr.saveEncryptedData({ ...message, encryptedData })
    return encryptedData
  }

  @dappMethod()
  async decrypt(request: DappRequest): Promise<unknown> {
    logRequest(request)
    // The permission is looked up inside the turn, not before it. Of two messages sent together,
    // the second waits until the user has answered for the first, and then finds the site allowed
    // to read.
    return this.decryptTurns.run(request.origin, () => this.decryptRequest(request))
  }

  private async decryptRequest(request: DappRequest): Promise<unknown> {
    // A request may have waited long for its turn. One given up by then must not open a page.
    request.signal?.throwIfAborted()
    const account = await this.findAccount(request)
    const fields = readFields(request.data.params)
    const message = { pubkey: readKey(fields.pubkey), ciphertext: readText(fields.ciphertext) }
    const { serviceNostr } = this.backgroundApi
    const site = { ...account, origin: request.origin }
    // Permission alone isn't enough: a site that may read still gets a page while the wallet is
    // locked. A hardware wallet passes both conditions.
    const isAllowed = accountHelpers.isHwWallet(account) || serviceNostr.checkMayRead(site)
    if (isAllowed && (await this.canAnswerAtOnce(account))) {
      return (await serviceNostr.decrypt({ ...account, ...message })).data
    }
    const text = await this.askUser(request, { ...account, ...message })
    // Reached only if the user has answered, as a refusal throws above. The permission is for this
    // account and this origin, so another account starts without it.
    serviceNostr.letRead(site)
    return text
  }

  override rpcCall(): undefined {}

  // What pages are told

  /** The site asks for the other key. */
  notifyDappAccountsChanged = createAccountNotice(this)

  notifyDappChainChanged(): void {}
}
