/*
 * Signs transactions and messages with an account's ed25519 key and writes the account's address.
 * Both ways of signing get the key from the base class, as hex, and turn it into bytes just before
 * use. A transaction is rebuilt into its payload by the metadata it carries, so signing it asks no
 * node.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiNetworkInfo,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { readRuntime } from '../runtime/readRuntime'
import { writeAddress } from '../addresses/dotAddress'
import { attachSignature } from './attachSignature'
import { readEncodedTx } from '../transactions/encodedTx'
import { writePayload } from './extrinsic'
import { serializeMessage } from './serializeMessage'

const { hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'
  protected override readonly writePrivateKey = hexHelpers.stripHexPrefix

  protected override writeAddress(
    publicKey: string,
    { addressPrefix = '0' }: Partial<CoreApiNetworkInfo> = {},
  ): string {
    // Without a prefix from the network, the address is written with prefix 0.
    return writeAddress({ publicKey, prefix: Number(addressPrefix) })
  }

  /** The transaction brings the network's description along. */
  override async signTransaction({ unsignedTx, ...params }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const tx = readEncodedTx(unsignedTx.encodedTx)
    // The sender is checked before the key is fetched.
    this.checkSender({ senders: [tx.address], account: params.account })
    const key = hexToBytes(await this.getSigningKey(params))
    // What comes back as hash is the payload itself if it is short, and its digest if it is long.
    const { hash } = writePayload({ runtime: readRuntime(tx.metadataRpc), tx })
    return attachSignature({ tx, signature: ed25519.sign(hash, key) })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const key = hexToBytes(await this.getSigningKey(params))
    const bytes = serializeMessage(unsignedMsg.message)
    // The 0 in front names the kind of signature, ed25519. With the 64 bytes of the signature that
    // makes 65.
    return hexHelpers.hexlify(Uint8Array.of(0, ...ed25519.sign(bytes, key)))
  }
}
