import { ed25519 } from '@noble/curves/ed25519.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type { CoreApiSignMessageParams, CoreApiSignTransactionParams } from '../../base/core/types'
import { genAddressFromAddress } from '../addresses/tonAddress'
import { genAddressFromPublicKey } from '../addresses/walletV4R2'
import { writeBagOfCellsText } from '../cells/bagOfCells'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { createSignedExternalMessage, createWalletTransferV4 } from '../transactions/walletTransfer'

const { bytesToHex, hexToBytes } = bytesHelpers

export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'ed25519'

  protected override writeAddress(publicKey: string): string {
    return genAddressFromPublicKey(publicKey).nonBounceAddress
  }

  protected override writePrivateKey(privateKey: string): string {
    return privateKey
  }

  protected override checkIsSameAddress(address: string, other: string): boolean {
    return genAddressFromAddress(address).normalAddress === genAddressFromAddress(other).normalAddress
  }

  /** The id is the hash of the message to the wallet: the transaction's own exists only once it is in a block. */
  override async signTransaction({
    unsignedTx: { encodedTx },
    account,
    ...params
  }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const transfer = readEncodedTx(encodedTx)
    const { from, sequenceNo, validUntil } = transfer
    this.checkSender({ senders: [from], account })
    // An end that only the signed bytes know leaves open whether the payment can still go through.
    if (validUntil === undefined) throw new KelvraLocalError('The transaction has no end')

    const key = hexToBytes(await this.getSigningKey({ ...params, account }))
    const signingMessage = createWalletTransferV4(transfer)
    const message = createSignedExternalMessage({
      publicKey: bytesToHex(ed25519.getPublicKey(key)),
      sequenceNo,
      signingMessage,
      signature: ed25519.sign(signingMessage.hash, key),
    })
    return { txid: bytesToHex(message.hash), rawTx: writeBagOfCellsText(message), encodedTx }
  }

  override async signMessage({ unsignedMsg, ...params }: CoreApiSignMessageParams): Promise<string> {
    const bytes = buildMessageBytes({ unsignedMsg, signerAddress: params.account.address })
    const key = hexToBytes(await this.getSigningKey(params))
    return bytesToHex(ed25519.sign(bytes, key))
  }
}
