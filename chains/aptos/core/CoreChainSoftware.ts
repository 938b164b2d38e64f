/*
 * Signs Aptos transactions and messages with the account's own Ed25519 key. The key is fetched for
 * each signature, and for transactions signTx gets a function that signs, not the key itself.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { buildMessageToSign } from '../messages/buildMessageToSign'
import { writeAptosAddress } from '../addresses/aptosAddress'
import { signTx } from './signTx'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  protected override writeAddress(publicKey: string): string {
    return writeAptosAddress(publicKey)
  }

  /**
   * The other way round from reading a key in, where the beginning may be there or not.
   */
  protected override writePrivateKey(privateKey: string): string {
    return `0x${privateKey}`
  }

  override async signTransaction({
    unsignedTx,
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    return signTx({
      unsignedTx,
      address: account.address,
      publicKey: bytesToHex(ed25519.getPublicKey(key)),
      // Signs the message with the network's prefix already in it. The other forms that signTx
      // offers aren't needed here.
      sign: ({ message }) => ed25519.sign(message, key),
    })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const key = hexToBytes(await this.getSigningKey(params))
    return `0x${bytesToHex(ed25519.sign(buildMessageToSign(unsignedMsg), key))}`
  }
}
