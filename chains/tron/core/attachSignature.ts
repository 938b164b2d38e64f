/*
 * Stands on both sides of signing: one function reads the transaction and makes sure that the
 * signer owns it, the other puts the finished signature into the text to be broadcast. Both read
 * the encoded transaction anew through `readEncodedTx`.
 */
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { toBase58Address } from '../addresses/tronAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import type { TronEncodedTx } from '../transactions/encodedTx'

/** The transaction to sign, if it is the account's. */
export function readOwnTx({
  encodedTx,
  signerAddress,
}: {
  encodedTx: unknown
  signerAddress: string
}): TronEncodedTx {
  const transaction = readEncodedTx(encodedTx)
  // The owner may be written as hex or base58, so it is brought to base58, the form of the
  // signer's address. Without a contract or an owner, `toBase58Address` throws.
  const owner = toBase58Address(transaction.raw_data.contract?.[0]?.parameter.value.owner_address ?? '')
  if (owner === signerAddress) return transaction
  throw new KelvraLocalError(`The transaction is from ${owner}, not from ${signerAddress}`)
}

/** Others may have signed before. */
export function attachSignature({
  encodedTx,
  signature,
}: {
  encodedTx: unknown
  signature: string
}): SignedTx {
  const { signature: others = [], ...transaction } = readEncodedTx(encodedTx)
  const own = hexHelpers.stripHexPrefix(signature).toLowerCase()
  // With own "cd" and others "ab" and "0xCD", the list becomes "ab", "cd": the other signers keep
  // their order and spelling.
  const signatures = [
    ...others.filter((other) => hexHelpers.stripHexPrefix(other).toLowerCase() !== own),
    own,
  ]
  const rawTx = JSON.stringify({ ...transaction, signature: signatures })
  return { txid: transaction.txID, rawTx, encodedTx }
}
