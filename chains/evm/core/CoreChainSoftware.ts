import { computeAddress, SigningKey } from 'ethers'
import { batchGetPublicKeys } from '@secret/index'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import { getAccountPrivateKeys } from '../../base/core/getAccountPrivateKeys'
import type {
  CoreApiAddress,
  CoreApiGetAddressesFromHdParams,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetAddressFromPublicParams,
  CoreApiGetExportedSecretKeyParams,
  CoreApiGetPrivateKeysParams,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { buildEvmTransaction } from './buildEvmTransaction'
import { hashMessage } from './hashMessage'

const { addHexPrefix, stripHexPrefix } = hexHelpers

const getAddress = (key: string | SigningKey) => computeAddress(key).toLowerCase()

type SignerParams = Pick<CoreApiGetPrivateKeysParams, 'password' | 'credentials' | 'account'>

export class CoreChainSoftware extends CoreChainApiBase {
  override async getExportedSecretKey({
    keyType,
    ...params
  }: CoreApiGetExportedSecretKeyParams): Promise<string> {
    if (keyType !== ECoreApiExportedSecretKeyType.privateKey) throw new NotImplemented()
    return (await this.getSigningKey(params)).privateKey
  }

  override async getPrivateKeys(params: CoreApiGetPrivateKeysParams): Promise<Record<string, string>> {
    return getAccountPrivateKeys({ ...params, curveName: 'secp256k1' })
  }

  override async signTransaction({
    networkInfo: { chainId },
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams<EvmEncodedTx>): Promise<SignedTx<EvmEncodedTx>> {
    const { from = account.address } = encodedTx
    if (from.toLowerCase() !== account.address.toLowerCase()) {
      throw new KelvraLocalError(`The transaction is from ${from}, not from ${account.address}`)
    }
    const transaction = buildEvmTransaction({ encodedTx, chainId })
    const signingKey = await this.getSigningKey({ ...params, account })
    transaction.signature = signingKey.sign(transaction.unsignedHash)
    return { txid: transaction.hash ?? '', rawTx: transaction.serialized, encodedTx }
  }

  override async signMessage({
    unsignedMsg: { type, message },
    ...params
  }: CoreApiSignMessageParams): Promise<string> {
    const digest = hashMessage({ messageType: type, message })
    return (await this.getSigningKey(params)).sign(digest).serialized
  }

  override async getAddressFromPrivate({
    privateKeyRaw,
  }: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const signingKey = new SigningKey(addHexPrefix(privateKeyRaw))
    const publicKey = stripHexPrefix(signingKey.compressedPublicKey)
    return { address: getAddress(signingKey), publicKey, addresses: {} }
  }

  override async getAddressFromPublic({
    publicKey,
  }: CoreApiGetAddressFromPublicParams): Promise<CoreApiAddress> {
    return { address: getAddress(addHexPrefix(publicKey)), publicKey }
  }

  override async getAddressesFromHd({
    template,
    indexes,
    hdCredential,
    password,
  }: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }> {
    const nodes = await batchGetPublicKeys({
      curveName: 'secp256k1',
      hdCredential,
      password,
      prefix: 'm',
      relPaths: indexes.map((index) => buildPathFromTemplate({ template, index }).replace(/^m\//, '')),
    })
    const addresses = nodes.map(({ path, extendedKey }) => {
      const publicKey = bytesHelpers.bytesToHex(extendedKey.key)
      return { address: getAddress(addHexPrefix(publicKey)), publicKey, path }
    })
    return { addresses }
  }

  /** Refuses a credential that isn't the account's: what it signs would come from somebody else's address. */
  private async getSigningKey({ password, credentials, account }: SignerParams): Promise<SigningKey> {
    const keys = await getAccountPrivateKeys({ curveName: 'secp256k1', password, credentials, account })
    const signingKey = new SigningKey(addHexPrefix(keys[account.path] ?? ''))
    if (getAddress(signingKey) !== account.address.toLowerCase()) {
      throw new KelvraLocalError(`The key found for ${account.address} belongs to another address`)
    }
    return signingKey
  }
}
