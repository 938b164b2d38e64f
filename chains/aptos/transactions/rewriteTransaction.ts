/*
 * Copies a transaction with some of its numbers replaced, while sender, payload, chain, further
 * signers and fee payer are carried over. The given transaction isn't changed.
 */
import { MultiAgentTransaction, RawTransaction, SimpleTransaction } from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction } from '@aptos-labs/ts-sdk'

type Changes = { sequenceNumber?: bigint; maxGasAmount?: bigint; gasUnitPrice?: bigint; expiration?: bigint }

/** The same transaction but for what is given. */
export function rewriteTransaction(
  { rawTransaction: raw, secondarySignerAddresses, feePayerAddress }: AnyRawTransaction,
  { sequenceNumber, maxGasAmount, gasUnitPrice, expiration }: Changes,
): AnyRawTransaction {
  const rewritten = new RawTransaction(
    raw.sender,
    sequenceNumber ?? raw.sequence_number,
    raw.payload,
    maxGasAmount ?? raw.max_gas_amount,
    gasUnitPrice ?? raw.gas_unit_price,
    expiration ?? raw.expiration_timestamp_secs,
    raw.chain_id,
  )
  // An empty list is truthy and still makes a MultiAgentTransaction. The two classes are written
  // as different bytes, so the kind has to survive.
  return secondarySignerAddresses
    ? new MultiAgentTransaction(rewritten, secondarySignerAddresses, feePayerAddress)
    : new SimpleTransaction(rewritten, feePayerAddress)
}
