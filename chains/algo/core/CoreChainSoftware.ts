import { ed25519 } from '@noble/curves/ed25519.js'
import { base64 } from '@scure/base'
import { encodeAddress } from 'algosdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { writeKeyWords } from './keyWords'
import { signTxs } from './signTxs'

const { hexToBytes, utf8ToBytes } = bytesHelpers

/** Stands before messages, as in `signBytes` of the chain's library, so that none can be taken for a transaction. */
const MESSAGE_PREFIX = 'MX'

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  protected override writeAddress(publicKey: string): string {
    return encodeAddress(hexToBytes(publicKey))
  }

  protected override writePrivateKey(privateKey: string): string {
    return writeKeyWords(privateKey)
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const key = hexToBytes(await this.getSigningKey(params))
    return signTxs({
      encodedTx,
      signerAddress: params.account.address,
      sign: async (tx) => ed25519.sign(tx.bytesToSign(), key),
    })
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const key = hexToBytes(await this.getSigningKey(params))
    return base64.encode(ed25519.sign(utf8ToBytes(`${MESSAGE_PREFIX}${unsignedMsg.message}`), key))
  }
}
