/*
 * Checks addresses and keys for a Bitcoin-like network and decides which address an account
 * receives at or sends change to. A listed fresh address is handed out only after it was derived
 * from the account's own extended public key, either now or on an earlier call that left a mark.
 * Without a usable one, the account's stored address takes its place. Unreadable keys count as
 * invalid without an error, while a listed address that doesn't fit its path throws.
 */
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraInternalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { BtcFreshAddress } from '@shared/types/btcFreshAddress'
import type { DBAccount } from '@shared/types/dbAccount'
import { getBIP44Path } from '../base/core/bip44Paths'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  GeneralInput,
  GeneralInputValidation,
  VerifyMessageParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { checkFreshAddress } from './addresses/checkFreshAddress'
import { deriveAddress } from './addresses/deriveAddress'
import { readAddressPath } from './addresses/readAddressPath'
import { verifyBtcMessage } from './messages/verifyBtcMessage'
import { validateBtcAddress } from './sdk/addresses'
import { getBtcForkNetwork } from './sdk/btcForkNetworks'
import type { BtcForkNetwork } from './sdk/btcForkNetworks'
import {
  convertBtcXprvtToHex,
  getBtcXpubFromXprvt,
  getBtcXpubSupportedAddressEncodings,
} from './sdk/extendedKeys'

type Validity = { isValid: boolean }
/**
 * No path means that the account's own address is used, not one from the fresh list.
 */
type AddressAndPath = { address: string; path?: string }

/**
 * Swallows every error, so it fits only where failing means that the text is of another kind. It
 * works for synchronous readers: a promise that rejects later would get past the catch.
 */
const orNothing = <Result>(read: () => Result): Result | undefined => {
  try {
    return read()
  } catch {
    return undefined
  }
}

/** The addresses of an account. On Bitcoin, an account with keys may get a new one for each payment. */
export abstract class VaultAddressBase extends VaultBase {
  getBtcForkNetwork(): BtcForkNetwork {
    return getBtcForkNetwork(networkHelpers.getNetworkImpl({ networkId: this.networkId }))
  }

  override async validateAddress(address: string): Promise<AddressValidation> {
    return validateBtcAddress({ network: this.getBtcForkNetwork(), address })
  }

  override async validateXpub(xpub: string): Promise<Validity> {
    // A key is valid if at least one address kind can be derived from it. An unreadable one gives
    // an empty list and so counts as invalid.
    return { isValid: this.getEncodingsOfXpub(xpub).length > 0 }
  }

  override async validateXprvt(xprvt: string): Promise<Validity> {
    return { isValid: this.readXprvt(xprvt) !== undefined }
  }

  /** An account has many addresses, so that a key of one of them isn't enough. */
  override async validatePrivateKey(): Promise<Validity> {
    return { isValid: false }
  }

  override async getPrivateKeyFromImported({ input }: { input: string }): Promise<{ privateKey: string }> {
    const key = this.readXprvt(await decodeSensitiveTextAsync({ encodedText: input }))
    // An empty string tells the caller that the text was no extended private key. Nothing is
    // thrown for it.
    return { privateKey: key ? await encodeSensitiveTextAsync({ text: key.hex }) : '' }
  }

  /** With the ways of deriving that fit: an address has one kind, and some keys open several kinds of accounts. */
  override async validateGeneralInput(params: GeneralInput): Promise<GeneralInputValidation> {
    const { result, inputDecoded } = await this.baseValidateGeneralInput(params)
    const { encoding } = result.addressResult ?? {}
    // An extended private key is turned into its public one, so that both go through the same
    // lookup of address kinds.
    const xpub = result.xpubResult?.isValid
      ? inputDecoded
      : result.xprvtResult?.isValid && this.readXprvt(inputDecoded)?.xpub
    // An address settles its own kind, so it comes before any key. Text that is neither leaves the
    // list empty, and the result goes back without ways of deriving.
    const encodings = encoding ? [encoding] : xpub ? this.getEncodingsOfXpub(xpub) : []
    if (encodings.length === 0) return result
    const { accountDeriveInfo } = await this.getVaultSettings()
    // Ways of deriving without an address kind are left out, since nothing shows that they fit. A
    // native SegWit address keeps only the ways that make such addresses.
    const deriveInfoItems = Object.values(accountDeriveInfo).filter(
      ({ addressEncoding }) => addressEncoding && encodings.includes(addressEncoding),
    )
    return { ...result, deriveInfoItems }
  }

  override async verifyMessage({
    message,
    address,
    signature,
  }: VerifyMessageParams): Promise<{ valid: boolean }> {
    const network = this.getBtcForkNetwork()
    return { valid: verifyBtcMessage({ network, message, address, signature }) }
  }

  /** Servers know taproot accounts by a descriptor, since their bare keys look like those of legacy ones. */
  override async getXpubFromAccount({ xpubSegwit, xpub }: DBAccount): Promise<string | undefined> {
    return xpubSegwit || xpub || undefined
  }

  override async buildAccountAddressDetail({
    account,
    networkId,
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    // The address fields below all follow the receiving address, which can change between calls.
    // masterAddress keeps the stored one, and the building of transfers relies on it to get back
    // to the account's own address.
    const { address, path } = await this.getReceiveAddress({ dbAccount: account, networkId })
    return {
      networkId,
      address,
      normalizedAddress: address,
      displayAddress: address,
      baseAddress: address,
      isValid: true,
      allowEmptyAddress: false,
      masterAddress: account.address,
      receiveAddressPath: path,
    }
  }

  async isEnabledBtcFreshAddress(): Promise<boolean> {
    const { networkId, walletId, backgroundApi } = this
    // Passing true for the setting makes this answer depend on the wallet and network alone. The
    // real setting is read only for those that can have fresh addresses at all.
    if (!accountHelpers.isEnabledBtcFreshAddress({ walletId, networkId, enableBTCFreshAddress: true })) {
      return false
    }
    return backgroundApi.serviceSetting.getEnableBTCFreshAddress()
  }

  /** The one to receive at now: without a path, the account's own. */
  async getReceiveAddress({
    dbAccount,
  }: {
    dbAccount: DBAccount
    networkId: string
  }): Promise<AddressAndPath> {
    const item = (await this.getFreshAddresses(dbAccount))?.fresh.unused[0]
    // Without an extended public key the listed address couldn't be checked, so it isn't used.
    if (!item || !dbAccount.xpub) return { address: dbAccount.address }
    const { address, name, path, isDerivedByApp } = item
    // An address that was derived before and still equals the listed name needs no second
    // derivation. Its path is read all the same, with the result unused, so that a path outside
    // the receiving branch throws.
    if (isDerivedByApp && address === name) {
      readAddressPath({ path, accountPath: dbAccount.path, branch: '0' })
      return { address, path }
    }
    return { address: await this.acceptFreshAddress({ kind: 'fresh', item, dbAccount }), path }
  }

  /** Where the rest of a payment goes. */
  async getChangeAddress({ dbAccount }: { dbAccount: DBAccount }): Promise<Required<AddressAndPath>> {
    // Unlike receiving, this has no shortcut for marked items: a change address is derived and
    // compared on each call.
    const item = (await this.getFreshAddresses(dbAccount))?.change.unused[0]
    if (!item || !dbAccount.xpub) {
      const { walletId } = this
      const hasPath = !accountHelpers.isOthersWallet({ walletId })
      const { address } = dbAccount
      // The change needs a path even for the account's own address. For wallets of the others kind
      // its validation is switched off.
      return { address, path: getBIP44Path({ account: dbAccount, address, validate: hasPath }) }
    }
    return { address: await this.acceptFreshAddress({ kind: 'change', item, dbAccount }), path: item.path }
  }

  override async deriveAddressesByPaths({
    dbAccount,
    paths,
  }: {
    dbAccount: DBAccount
    paths: string[]
  }): Promise<Record<string, string>> {
    // Comes before the check for a key, so an account without one can still ask for nothing.
    if (paths.length === 0) return {}
    const { xpub, path: accountPath } = dbAccount
    if (!xpub) throw new KelvraInternalError('Account xpub not found')
    const derive = this.createDeriver(dbAccount)
    // The result is keyed by the paths exactly as they were given, so callers can look them up by
    // the same text. Empty paths are skipped and have no entry.
    return Object.fromEntries(
      paths.filter(Boolean).map((path) => [path, derive(readAddressPath({ path, accountPath }))]),
    )
  }

  protected getEncoding(address: string): EAddressEncodings | undefined {
    return validateBtcAddress({ network: this.getBtcForkNetwork(), address }).encoding
  }

  private async getFreshAddresses({ xpubSegwit, xpub }: DBAccount) {
    // The lists are kept under this key, and acceptFreshAddress writes with the same preference.
    // If the two differed, the mark would land on another record.
    const key = xpubSegwit || xpub
    if (!key || !(await this.isEnabledBtcFreshAddress())) return undefined
    const { networkId, backgroundApi } = this
    return backgroundApi.simpleDb.btcFreshAddress.getBTCFreshAddresses({ networkId, xpubSegwit: key })
  }

  private async acceptFreshAddress({
    kind,
    item,
    dbAccount,
  }: {
    kind: 'fresh' | 'change'
    item: BtcFreshAddress
    dbAccount: DBAccount
  }): Promise<string> {
    const derive = this.createDeriver(dbAccount)
    // Has to come before the write: it throws on a mismatch, so a wrong address is never marked as
    // derived.
    const address = checkFreshAddress({ kind, item, accountPath: dbAccount.path, derive })
    // Writes only if the mark or the address is still missing, which spares a write for each later
    // use of the same item.
    if (!item.isDerivedByApp || !item.address) {
      const { networkId, backgroundApi } = this
      const xpubSegwit = dbAccount.xpubSegwit || dbAccount.xpub || ''
      await backgroundApi.simpleDb.btcFreshAddress.markDerived({ networkId, xpubSegwit, item, address })
    }
    return address
  }

  /**
   * The stored address decides the kind of all derived ones, since one key can fit several kinds.
   * Network and kind are worked out once, outside the returned function, so deriving many paths
   * doesn't repeat that.
   */
  protected createDeriver({ xpub = '', address }: DBAccount): (relPath: string) => string {
    const impl = networkHelpers.getNetworkImpl({ networkId: this.networkId })
    const addressEncoding = this.getEncoding(address)
    return (relPath) => deriveAddress({ impl, xpub, relPath, addressEncoding })
  }

  private getEncodingsOfXpub(xpub: string): EAddressEncodings[] {
    const read = () => getBtcXpubSupportedAddressEncodings({ xpub, network: this.getBtcForkNetwork() })
    return orNothing(read)?.supportEncodings ?? []
  }

  /** Nothing for what is no extended private key of this chain. */
  private readXprvt(xprvt: string): { hex: string; xpub: string } | undefined {
    // Both conversions have to succeed, and a failure in either gives undefined. Trimming lets a
    // pasted key with spaces or a line break around it through.
    return orNothing(() => {
      const hex = convertBtcXprvtToHex({ xprvt: xprvt.trim() })
      return { hex, ...getBtcXpubFromXprvt({ network: this.getBtcForkNetwork(), privateKeyRaw: hex }) }
    })
  }
}
