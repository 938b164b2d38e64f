/*
 * Turns an encoded transaction into a signed one, whoever holds the key. It checks the sender,
 * builds the bytes, has them signed through `writeSignature` and returns them with their id.
 */
import { TransactionDataBuilder } from '@mysten/sui/transactions'
import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import type { SuiDialect } from '../SuiDialect'
import { readTransaction } from '../transactions/encodedTx'
import { writeSignature } from './writeSignature'

/** Needs a transaction that the network has nothing to add to. */
export async function signTx({
  encodedTx,
  dialect,
  address,
  publicKey,
  sign,
}: {
  encodedTx: unknown
  dialect: SuiDialect
  /** Of the account that signs. */
  address: string
  publicKey: string
  sign: Parameters<typeof writeSignature>[0]['sign']
}): Promise<SignedTx> {
  const tx = readTransaction(encodedTx, dialect)
  const { sender } = tx.getData()
  // Checked before `sign` is called, so a device isn't asked about another account's transaction.
  if (sender !== dialect.readAddress(address)) {
    throw new KelvraLocalError(`The transaction is from ${sender}, not from ${address}`)
  }
  // Built without a client, so nothing can be looked up here. Signature, id and `rawTx` all come
  // from these same bytes; building again for one of them could let them differ.
  const bytes = await tx.build()
  const signature = await writeSignature({
    intent: 'TransactionData',
    bytes,
    publicKey: bytesHelpers.hexToBytes(publicKey),
    sign,
  })
  const txid = TransactionDataBuilder.getDigestFromBytes(bytes)
  return { txid, rawTx: base64.encode(bytes), signature, publicKey, encodedTx }
}
