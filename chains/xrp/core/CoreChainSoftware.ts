import { secp256k1 } from '@noble/curves/secp256k1.js'
import { encode } from 'ripple-binary-codec'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignTransactionParams } from '../../base/core/types'
import { writeAddress } from '../addresses/writeAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { hashForSigning, hashSignedTx } from './hashes'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writePrivateKey = hexHelpers.stripHexPrefix
  protected override readonly writeAddress = writeAddress

  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const payment = readEncodedTx(encodedTx)
    this.checkSender({ senders: [payment.Account], account })
    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    const SigningPubKey = bytesToHex(secp256k1.getPublicKey(key)).toUpperCase()
    const digest = hashForSigning({ ...payment, SigningPubKey })
    const signature = secp256k1.sign(digest, key, { prehash: false, format: 'der' })
    const TxnSignature = bytesToHex(signature).toUpperCase()
    const rawTx = encode({ ...payment, SigningPubKey, TxnSignature })
    return { txid: hashSignedTx(rawTx), rawTx, encodedTx }
  }
}
