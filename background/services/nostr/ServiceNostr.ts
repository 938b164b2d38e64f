import { ENostrSignType } from '@shared/enums/nostrSignType'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

type NostrAccount = { walletId: string; accountId: string; networkId: string }
/** The site that asked for a signature, where the user has seen it. */
type Source = { sourceInfo?: DappSourceInfo }
type EncryptedMessage = { pubkey: string; plaintext: string; encryptedData: string }

const keptMessages = 100

/** What sites ask of the user's Nostr keys. */
export class ServiceNostr extends ServiceBase {
  /** By account and site. Who locks the app, or leaves it for long, is asked again. */
  private readonly autoSigned = new Set<string>()
  /** The same of those that may read private messages. */
  private readonly readers = new Set<string>()
  /** Private messages belong into no store. */
  private encryptedMessages: EncryptedMessage[] = []

  @backgroundMethod()
  async signEvent({
    event,
    options,
    ...account
  }: NostrAccount &
    Source & {
      event: unknown
      options?: { origin: string; autoSign?: boolean }
    }): Promise<{ data: unknown }> {
    const data: unknown = JSON.parse(await this.ask(account, ENostrSignType.signEvent, { event }))
    if (options?.autoSign) this.autoSigned.add(describeSite(account.accountId, options.origin))
    return { data }
  }

  @backgroundMethod()
  async signSchnorr({
    sigHash,
    ...account
  }: NostrAccount & Source & { sigHash: string }): Promise<{ data: string }> {
    return { data: await this.ask(account, ENostrSignType.signSchnorr, { sigHash }) }
  }

  @backgroundMethod()
  async encrypt({
    pubkey,
    plaintext,
    ...account
  }: NostrAccount & { pubkey: string; plaintext: string }): Promise<{ data: string }> {
    return { data: await this.ask(account, ENostrSignType.encrypt, { pubkey, plaintext }) }
  }

  @backgroundMethod()
  async decrypt({
    pubkey,
    ciphertext,
    ...account
  }: NostrAccount & { pubkey: string; ciphertext: string }): Promise<{ data: string }> {
    return { data: await this.ask(account, ENostrSignType.decrypt, { pubkey, ciphertext }) }
  }

  /** Whether the user lets a site have its events signed without being asked. */
  @backgroundMethod()
  async getAutoSignStatus(accountId: string, origin: string): Promise<boolean> {
    return this.autoSigned.has(describeSite(accountId, origin))
  }

  /** Anybody can collect the user's messages, so that a site reads none of them before the user lets it. */
  checkMayRead({ accountId, origin }: { accountId: string; origin: string }): boolean {
    return this.readers.has(describeSite(accountId, origin))
  }

  letRead({ accountId, origin }: { accountId: string; origin: string }): void {
    this.readers.add(describeSite(accountId, origin))
  }

  /** The site has to ask for everything anew. */
  forgetSite(origin: string): void {
    for (const sites of [this.autoSigned, this.readers]) {
      for (const site of sites) if (site.endsWith(` ${origin}`)) sites.delete(site)
    }
  }

  /** Else whoever had the unlocked phone for a moment could read the user's messages for weeks. */
  @backgroundMethod()
  async forgetSites(): Promise<void> {
    this.autoSigned.clear()
    this.readers.clear()
  }

  @backgroundMethod()
  async saveEncryptedData(message: EncryptedMessage): Promise<void> {
    this.encryptedMessages = [...this.encryptedMessages, message].slice(-keptMessages)
  }

  private ask(
    { accountId, networkId, sourceInfo }: NostrAccount & Source,
    type: ENostrSignType,
    request: Record<string, unknown>,
  ): Promise<string> {
    return this.backgroundApi.serviceSend.signMessage({
      accountId,
      networkId,
      unsignedMessage: { type, message: JSON.stringify(request) },
      sourceInfo,
      // Who lets a site sign by itself isn't asked for a password each time.
      reason: EReasonForNeedPassword.Default,
    })
  }
}

const describeSite = (accountId: string, origin: string): string => `${accountId} ${origin}`
