/*
 * Signs XRP payments with a key held in software. The payment is read, its sender is compared with
 * the account, and only then is the key fetched and handed to signPayment. The id is worked out
 * here from the signed bytes, so it is known before anything is sent.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignTransactionParams } from '../../base/core/types'
import { writeAddress } from '../addresses/writeAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { hashSignedTx } from './hashes'
import { signPayment } from './signPayment'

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
    const key = bytesHelpers.hexToBytes(await this.getSigningKey({ ...params, account }))
    const { rawTx } = signPayment(payment, key)
    // The encodedTx goes back as it came in, not in the form that was read for signing.
    return { txid: hashSignedTx(rawTx), rawTx, encodedTx }
  }
}
