/*
 * Signs NEAR transactions with a key held by the app, and writes addresses and private keys in
 * NEAR's forms. The checks of signer and signature are left to signTx, which gets the key only as
 * a callback.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignTransactionParams } from '../../base/core/types'
import { signTx } from './signTx'

const { hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  /** An account that nobody has given a name is called by its key. */
  protected override writeAddress(publicKey: string): string {
    return publicKey
  }

  /** Both halves of the pair. */
  protected override writePrivateKey(privateKey: string): string {
    // The 32 bytes of the private key are followed by the 32 of the public one, so Base58 is made
    // of 64 bytes.
    const key = hexToBytes(privateKey)
    return `ed25519:${base58.encode(Uint8Array.from([...key, ...ed25519.getPublicKey(key)]))}`
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    // NEAR's signature is over the SHA-256 hash, not over the transaction's bytes.
    return signTx({ encodedTx, address: account.address, sign: ({ hash }) => ed25519.sign(hash, key) })
  }
}
