import { batchGetPublicKeys, getDeriverByCurveName } from '@secret/phrasesAndKeys'
import type { CurveName } from '@secret/phrasesAndKeys'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { CoreChainApiBase } from './CoreChainApiBase'
import { getAccountPrivateKeys } from './getAccountPrivateKeys'
import type {
  CoreApiAccount,
  CoreApiAddress,
  CoreApiGetAddressesFromHdParams,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetAddressFromPublicParams,
  CoreApiGetExportedSecretKeyParams,
  CoreApiGetPrivateKeysParams,
  CoreApiNetworkInfo,
  CoreApiSignTransactionParams,
} from './types'

const { bytesToHex, hexToBytes } = bytesHelpers

type KeyAddress = { publicKey: string; address: string; networkInfo?: Partial<CoreApiNetworkInfo> }

/**
 * Key code for chains whose accounts have one key and one address each. A chain adds its curve, how it writes addresses
 * and keys, and its signatures. Keys are hex here.
 */
export abstract class SingleKeyChainSoftware extends CoreChainApiBase {
  protected abstract readonly curveName: CurveName
  /** Some chains' networks have addresses of their own; without a network it may be any of them. */
  protected abstract writeAddress(
    publicKey: string,
    networkInfo?: Partial<CoreApiNetworkInfo>,
    addressEncoding?: EAddressEncodings,
  ): string
  /** As this chain's wallets exchange it. */
  protected abstract writePrivateKey(privateKey: string): string

  abstract override signTransaction(params: CoreApiSignTransactionParams): Promise<SignedTx>

  /** Where one address can be written in several ways. */
  protected checkIsSameAddress(address: string, other: string): boolean {
    return address === other
  }

  /** Also of another kind, where a key has several. */
  protected checkHasAddress({ publicKey, address, networkInfo }: KeyAddress): boolean {
    return this.checkIsSameAddress(this.writeAddress(publicKey, networkInfo), address)
  }

  override async getExportedSecretKey({
    keyType,
    ...signer
  }: CoreApiGetExportedSecretKeyParams): Promise<string> {
    if (keyType !== ECoreApiExportedSecretKeyType.privateKey) throw new NotImplemented()
    return this.writePrivateKey(await this.getSigningKey(signer))
  }

  override async getPrivateKeys(params: CoreApiGetPrivateKeysParams): Promise<Record<string, string>> {
    return this.getAccountKeys(params)
  }

  /** By full path. Some chains' imported accounts have a key from which the account's own follows. */
  protected getAccountKeys(
    params: Omit<CoreApiGetPrivateKeysParams, 'networkInfo'>,
  ): Promise<Record<string, string>> {
    return getAccountPrivateKeys({ ...params, curveName: this.curveName })
  }

  override async getAddressFromPrivate({
    networkInfo,
    privateKeyRaw,
    addressEncoding,
  }: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const publicKey = this.getPublicKey(privateKeyRaw)
    const address = this.writeAddress(publicKey, networkInfo, addressEncoding)
    return { address, publicKey, addresses: {} }
  }

  override async getAddressFromPublic({
    networkInfo,
    publicKey,
    addressEncoding,
  }: CoreApiGetAddressFromPublicParams): Promise<CoreApiAddress> {
    return { address: this.writeAddress(publicKey, networkInfo, addressEncoding), publicKey }
  }

  override async getAddressesFromHd({
    networkInfo,
    template,
    indexes,
    hdCredential,
    password,
    addressEncoding,
  }: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }> {
    const nodes = await batchGetPublicKeys({
      curveName: this.curveName,
      hdCredential,
      password,
      withoutFingerPrints: true,
      prefix: 'm',
      relPaths: indexes.map((index) => buildPathFromTemplate({ template, index }).replace(/^m\//, '')),
    })
    const addresses = nodes.map(({ path, extendedKey }) => {
      const publicKey = bytesToHex(extendedKey.key)
      return { address: this.writeAddress(publicKey, networkInfo, addressEncoding), publicKey, path }
    })
    return { addresses }
  }

  /** Refuses a credential that isn't the account's: what it signs would come from somebody else's address. */
  protected async getSigningKey({
    networkInfo,
    password,
    credentials,
    account,
  }: Pick<CoreApiGetPrivateKeysParams, 'password' | 'credentials' | 'account'> & {
    networkInfo?: Partial<CoreApiNetworkInfo>
  }): Promise<string> {
    const keys = await this.getAccountKeys({ password, credentials, account })
    const key = keys[account.path] ?? ''
    const { address } = account
    if (!this.checkHasAddress({ publicKey: this.getPublicKey(key), address, networkInfo })) {
      throw new KelvraLocalError(`The key found for ${account.address} belongs to another address`)
    }
    return key
  }

  protected checkSender({ senders, account }: { senders: string[]; account: CoreApiAccount }): void {
    if (senders.some((sender) => this.checkIsSameAddress(sender, account.address))) return
    throw new KelvraLocalError(`The transaction is from ${senders.join()}, not from ${account.address}`)
  }

  private getPublicKey(privateKey: string): string {
    const node = { key: hexToBytes(privateKey), chainCode: new Uint8Array() }
    return bytesToHex(getDeriverByCurveName(this.curveName).N(node).key)
  }
}
