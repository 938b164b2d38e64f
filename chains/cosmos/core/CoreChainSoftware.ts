/*
 * Derives Cosmos addresses and signs with a private key held in software. Transactions and site
 * messages are both brought into a TransactionWrapper first, and then share one private signing
 * step. That step gets the key through the base class and leaves building the bytes, checking the
 * signature and serializing to signTx.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiAddress,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetPrivateKeysParams,
  CoreApiNetworkInfo,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { buildDataToSign } from '../messages/buildDataToSign'
import { readTxOfNetwork } from '../transactions/readTxOfNetwork'
import type { TransactionWrapper } from '../transactions/TransactionWrapper'
import { readCosmosAddress, writeCosmosAddress } from '../addresses/cosmosAddress'
import { signTx } from './signTx'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = hexHelpers.stripHexPrefix

  /**
   * The prefix falls back to "cosmos" both when no network is given and when the network's info
   * has none.
   */
  protected override writeAddress(
    publicKey: string,
    { addressPrefix: prefix = 'cosmos' }: Partial<CoreApiNetworkInfo> = {},
  ): string {
    return writeCosmosAddress({ publicKey, prefix })
  }

  /** Also where they are of different networks. */
  protected override checkIsSameAddress(address: string, other: string): boolean {
    return readCosmosAddress(address)?.id === readCosmosAddress(other)?.id
  }

  override async getAddressFromPrivate(params: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const found = await super.getAddressFromPrivate(params)
    // One key has a different address text on each prefix, so the address is also filed under the
    // id of the network it was written for.
    return { ...found, addresses: { [params.networkInfo.networkId]: found.address } }
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    // The transaction is read against the network's chain id before the key is fetched, so one
    // meant for another chain fails without touching the key.
    const txWrapper = readTxOfNetwork({ encodedTx, chainId: params.networkInfo.chainId })
    return { ...(await this.sign({ ...params, txWrapper })), encodedTx }
  }

  /** The signature and the key, in the form of a transaction. */
  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    // Throws unless the message names this very address as its signer.
    const txWrapper = buildDataToSign({ unsignedMsg, signerAddress: params.account.address })
    return (await this.sign({ ...params, txWrapper })).rawTx
  }

  private async sign({
    txWrapper,
    ...signer
  }: CoreApiGetPrivateKeysParams & { txWrapper: TransactionWrapper }) {
    const key = hexToBytes(await this.getSigningKey(signer))
    const publicKey = bytesToHex(secp256k1.getPublicKey(key))
    // The library hashes the bytes with SHA-256 itself, as verify in signTx does. Hashing them
    // here as well would make that check fail.
    return signTx({ txWrapper, publicKey, sign: (bytes) => secp256k1.sign(bytes, key) })
  }
}
