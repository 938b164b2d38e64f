import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { isSameAddress } from '../addresses/tonAddress'
import { writeBagOfCellsText } from '../cells/bagOfCells'
import type { Cell } from '../cells/Cell'
import { readEncodedTx } from './readEncodedTx'
import { createSignedExternalMessage, createWalletTransferV4 } from './walletTransfer'

/** The id is the hash of the message to the wallet: the transaction's own exists only once it is in a block. */
export async function signTransfer({
  encodedTx,
  address,
  publicKey,
  sign,
}: {
  encodedTx: unknown
  /** Whose key signs. */
  address: string
  publicKey: string
  /** Signs the cell's hash: here, or on a device. */
  sign: (signingMessage: Cell) => Promise<Uint8Array>
}): Promise<SignedTx> {
  const transfer = readEncodedTx(encodedTx)
  const { from, sequenceNo, validUntil } = transfer
  if (!isSameAddress(from, address)) {
    throw new KelvraLocalError(`The transaction is from ${from}, not from ${address}`)
  }
  // An end that only the signed bytes know leaves open whether the payment can still go through.
  if (validUntil === undefined) throw new KelvraLocalError('The transaction has no end')

  const signingMessage = createWalletTransferV4(transfer)
  const signature = await sign(signingMessage)
  const message = createSignedExternalMessage({ publicKey, sequenceNo, signingMessage, signature })
  return { txid: bytesHelpers.bytesToHex(message.hash), rawTx: writeBagOfCellsText(message), encodedTx }
}
