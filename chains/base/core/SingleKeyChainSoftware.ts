import { batchGetPublicKeys, getDeriverByCurveName } from '@secret/index'
import type { CurveName } from '@secret/index'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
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
} from './types'

const { bytesToHex, hexToBytes } = bytesHelpers

/**
 * Key code for chains whose accounts have one key and one address each. A chain adds its curve, how it writes addresses
 * and keys, and its signatures. Keys are hex here.
 */
export abstract class SingleKeyChainSoftware extends CoreChainApiBase {
  protected abstract readonly curveName: CurveName
  protected abstract writeAddress(publicKey: string): string
  /** As this chain's wallets exchange it. */
  protected abstract writePrivateKey(privateKey: string): string

  /** Where one address can be written in several ways. */
  protected checkIsSameAddress(address: string, other: string): boolean {
    return address === other
  }

  override async getExportedSecretKey({
    keyType,
    ...signer
  }: CoreApiGetExportedSecretKeyParams): Promise<string> {
    if (keyType !== ECoreApiExportedSecretKeyType.privateKey) throw new NotImplemented()
    return this.writePrivateKey(await this.getSigningKey(signer))
  }

  override async getPrivateKeys(params: CoreApiGetPrivateKeysParams): Promise<Record<string, string>> {
    return getAccountPrivateKeys({ ...params, curveName: this.curveName })
  }

  override async getAddressFromPrivate({
    privateKeyRaw,
  }: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const publicKey = this.getPublicKey(privateKeyRaw)
    return { address: this.writeAddress(publicKey), publicKey, addresses: {} }
  }

  override async getAddressFromPublic({
    publicKey,
  }: CoreApiGetAddressFromPublicParams): Promise<CoreApiAddress> {
    return { address: this.writeAddress(publicKey), publicKey }
  }

  override async getAddressesFromHd({
    template,
    indexes,
    hdCredential,
    password,
  }: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }> {
    const nodes = await batchGetPublicKeys({
      curveName: this.curveName,
      hdCredential,
      password,
      prefix: 'm',
      relPaths: indexes.map((index) => buildPathFromTemplate({ template, index }).replace(/^m\//, '')),
    })
    const addresses = nodes.map(({ path, extendedKey }) => {
      const publicKey = bytesToHex(extendedKey.key)
      return { address: this.writeAddress(publicKey), publicKey, path }
    })
    return { addresses }
  }

  /** Refuses a credential that isn't the account's: what it signs would come from somebody else's address. */
  protected async getSigningKey({
    password,
    credentials,
    account,
  }: Pick<CoreApiGetPrivateKeysParams, 'password' | 'credentials' | 'account'>): Promise<string> {
    const { curveName } = this
    const keys = await getAccountPrivateKeys({ curveName, password, credentials, account })
    const key = keys[account.path] ?? ''
    if (!this.checkIsSameAddress(this.writeAddress(this.getPublicKey(key)), account.address)) {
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
