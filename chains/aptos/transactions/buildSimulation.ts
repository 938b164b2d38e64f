/*
 * Prepares a copy of a transaction for a trial run, with its fee settings replaced and the given
 * one's signers kept in their places.
 */
import { Ed25519PublicKey, generateSignedTransactionForSimulation } from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction } from '@aptos-labs/ts-sdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DEFAULT_MAX_GAS } from './composeTransaction'
import { rewriteTransaction } from './rewriteTransaction'

/** What the network can try out, to tell how much gas it takes. Nobody has signed it. Hex. */
export async function buildSimulation({
  transaction,
  publicKey,
}: {
  transaction: AnyRawTransaction
  publicKey: string
}): Promise<string> {
  const signer = new Ed25519PublicKey(publicKey)
  const { secondarySignerAddresses, feePayerAddress } = transaction
  // At a gas price of 0 the high limit of 200,000 costs nothing in the trial. One public key fills
  // every signer's place, as each address needs one; without a fee payer that place stays empty.
  const signed = await generateSignedTransactionForSimulation({
    transaction: rewriteTransaction(transaction, { maxGasAmount: DEFAULT_MAX_GAS, gasUnitPrice: 0n }),
    signerPublicKey: signer,
    secondarySignersPublicKeys: secondarySignerAddresses?.map(() => signer),
    feePayerPublicKey: feePayerAddress && signer,
  })
  return bytesHelpers.bytesToHex(signed)
}
