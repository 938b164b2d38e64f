import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'
import type { DBAccount } from '@shared/types/dbAccount'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { getConnectedAddress } from './account/getConnectedAddress'
import { readPrivateKeyHex } from './account/readPrivateKeyHex'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  GeneralInput,
  GeneralInputValidation,
} from './types'
import { VaultContext } from './VaultContext'

type Validity = { isValid: boolean }

/** The vault's account, its addresses, and what users type to import one. */
export abstract class VaultAccountBase extends VaultContext {
  async getAccount({ dbAccount }: { dbAccount?: DBAccount } = {}): Promise<NetworkAccount> {
    const { accountId, networkId, backgroundApi } = this
    const account =
      dbAccount?.id === accountId ? dbAccount : await backgroundApi.serviceAccount.getDBAccount({ accountId })
    if (!accountHelpers.isAccountCompatibleWithNetwork({ account, networkId })) {
      throw new KelvraLocalError(
        `account impl not matched to network: ${networkId} ${accountId.slice(0, 30)}`,
      )
    }
    const [networkInfo, impl] = await Promise.all([this.getNetworkInfo(), this.getNetworkImpl()])
    const addressDetail = await this.buildAccountAddressDetail({
      networkInfo,
      account,
      networkId,
      externalAccountAddress: getConnectedAddress({ account, networkId, impl }),
    })
    const { address, isValid, allowEmptyAddress } = addressDetail
    if (!isValid || !(address || allowEmptyAddress)) {
      throw new KelvraLocalError('VaultBase.getAccount ERROR: address is invalid')
    }
    return { ...account, addressDetail, address }
  }

  async getAccountAddress(): Promise<string> {
    return (await this.getAccount()).address
  }

  async getAccountPath(): Promise<string> {
    return (await this.getAccount()).path
  }

  async getAccountXpub(): Promise<string | undefined> {
    return this.getXpubFromAccount(await this.getAccount())
  }

  /** What requests to the server carry for this account. */
  async getXpubFromAccount(account: DBAccount): Promise<string | undefined> {
    return account.xpub || undefined
  }

  async getAddressEncoding(): Promise<EAddressEncodings | undefined> {
    const { accountId, networkId, backgroundApi } = this
    const { template } = await this.getAccount()
    const { deriveInfo } = await backgroundApi.serviceNetwork.getDeriveTypeByTemplate({
      accountId,
      networkId,
      template,
    })
    return deriveInfo?.addressEncoding
  }

  /** An account of an outside wallet has the address that is chosen there. */
  async buildAccountAddressDetail({
    networkId,
    account,
    externalAccountAddress = '',
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const detail = await this.validateAddress(account.address || externalAccountAddress)
    return {
      ...detail,
      networkId,
      address: detail.displayAddress,
      baseAddress: detail.normalizedAddress,
      allowEmptyAddress: false,
    }
  }

  /** Bitcoin: the addresses of an account's extended public key, by full path. */
  async deriveAddressesByPaths(_params: {
    dbAccount: DBAccount
    paths: string[]
  }): Promise<Record<string, string>> {
    throw new NotImplemented()
  }

  /** Bitcoin: which of an account's addresses the chain has seen, and which come next. */
  async fetchFreshAddresses(_params: {
    dbAccount: DBAccount
    deriveType: string
  }): Promise<BtcFreshAddressRecord> {
    throw new NotImplemented()
  }

  /** Nothing where the chain has no names of its own. */
  async resolveDomainName(_params: { name: string }): Promise<{ names: { value: string }[] } | undefined> {
    return undefined
  }

  abstract validateAddress(address: string): Promise<AddressValidation>

  /** In the form in which the chain compares addresses. What it can't read stays as it is. */
  async normalizeAddress(address: string): Promise<string> {
    const validation = await this.validateAddress(address).catch(() => undefined)
    return validation?.normalizedAddress || address
  }

  /** Whether a token can go by this text, which is the address of its contract as a rule. */
  async checkIsTokenAddress(text: string): Promise<boolean> {
    return (await this.validateAddress(text)).isValid
  }

  async validateXpub(_xpub: string): Promise<Validity> {
    return { isValid: false }
  }

  async validateXprvt(_xprvt: string): Promise<Validity> {
    return { isValid: false }
  }

  async validatePrivateKey(privateKey: string): Promise<Validity> {
    return { isValid: Boolean(await this.readPrivateKey(privateKey)) }
  }

  validateGeneralInput(params: GeneralInput): Promise<GeneralInputValidation> {
    return this.baseValidateGeneralInput(params).then(({ result }) => result)
  }

  /** What chains build their own validation on. */
  async baseValidateGeneralInput({
    input,
    validateAddress,
    validateXpub,
    validatePrivateKey,
    validateXprvt,
  }: GeneralInput): Promise<{ result: GeneralInputValidation; inputDecoded: string }> {
    const inputDecoded = (await decodeSensitiveTextAsync({ encodedText: input })).trim()
    const results = {
      ...(validateAddress && { addressResult: await this.validateAddress(inputDecoded) }),
      ...(validateXpub && { xpubResult: await this.validateXpub(inputDecoded) }),
      ...(validatePrivateKey && { privateKeyResult: await this.validatePrivateKey(inputDecoded) }),
      ...(validateXprvt && { xprvtResult: await this.validateXprvt(inputDecoded) }),
    }
    const isValid = Object.values(results).some((result) => result.isValid)
    return { result: { ...results, isValid }, inputDecoded }
  }

  /** Takes and gives encoded text: the key as typed, and the hex that is stored. Empty if it can't be read. */
  async getPrivateKeyFromImported({ input }: { input: string }): Promise<{ privateKey: string }> {
    const text = await decodeSensitiveTextAsync({ encodedText: input })
    const key = await this.readPrivateKey(text)
    return { privateKey: key ? await encodeSensitiveTextAsync({ text: key }) : '' }
  }

  /** As hex. Nothing when it is none; a chain that writes keys its own way reads them here. */
  protected async readPrivateKey(text: string): Promise<string | undefined> {
    const { curve } = await this.getNetworkInfo()
    return readPrivateKeyHex({ text, curve })
  }
}
