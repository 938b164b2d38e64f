/*
 * Signs transactions and messages for Solana with an ed25519 key that the wallet holds itself.
 * Keys come from the base class as hex and become bytes just before use. Transactions go on to
 * attachSignature, which puts the signature in its place, while messages give the bare signature
 * in base58.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { attachSignature } from './attachSignature'
import { readEncodedTx } from '../transactions/encodedTx'

const { hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  protected override writeAddress(publicKey: string): string {
    // An address is the public key itself, without hash or checksum.
    return base58.encode(hexToBytes(publicKey))
  }

  /** Both halves of the pair. */
  protected override writePrivateKey(privateKey: string): string {
    const key = hexToBytes(privateKey)
    // Secret first, then public: 32 + 32 bytes, and the address can be read from the second half.
    return base58.encode(Uint8Array.from([...key, ...ed25519.getPublicKey(key)]))
  }

  /** Others may have to sign, too. */
  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const { messageBytes, signatures } = readEncodedTx(encodedTx)
    // Comes before the key is fetched, so a transaction that doesn't name the account as a signer
    // never gets to it.
    this.checkSender({ senders: Object.keys(signatures), account })
    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    const signature = ed25519.sign(Uint8Array.from(messageBytes), key)
    return attachSignature({ encodedTx, signerAddress: account.address, signature })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const { bytes } = buildMessageBytes({ unsignedMsg, signerAddress: params.account.address })
    const key = hexToBytes(await this.getSigningKey(params))
    return base58.encode(ed25519.sign(bytes, key))
  }
}
