import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { address, getBase64EncodedWireTransaction, signatureBytes } from '@solana/kit'
import type { Transaction } from '@solana/kit'
import { EMessageTypesSolana } from '@shared/enums/messageTypes'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { readEncodedTx, readTxid } from './encodedTx'

const { hexToBytes, utf8ToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  protected override writeAddress(publicKey: string): string {
    return base58.encode(hexToBytes(publicKey))
  }

  /** Both halves of the pair. */
  protected override writePrivateKey(privateKey: string): string {
    const key = hexToBytes(privateKey)
    return base58.encode(Uint8Array.from([...key, ...ed25519.getPublicKey(key)]))
  }

  /** Others may have to sign, too: what they have signed stays. */
  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const { messageBytes, signatures } = readEncodedTx(encodedTx)
    this.checkSender({ senders: Object.keys(signatures), account })
    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    const signature = signatureBytes(ed25519.sign(Uint8Array.from(messageBytes), key))
    const signed: Transaction = {
      messageBytes,
      signatures: { ...signatures, [address(account.address)]: signature },
    }
    return { txid: readTxid(signed), rawTx: getBase64EncodedWireTransaction(signed), encodedTx }
  }

  override async signMessage({
    unsignedMsg: { type, message },
    ...params
  }: CoreApiSignMessageParams): Promise<string> {
    if (type !== EMessageTypesSolana.SIGN_MESSAGE) throw new NotImplemented()
    const key = hexToBytes(await this.getSigningKey(params))
    return base58.encode(ed25519.sign(utf8ToBytes(message), key))
  }
}
