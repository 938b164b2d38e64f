import type { AnyRawTransaction } from '@aptos-labs/ts-sdk'

/** Who has to sign it, the sender first. Somebody else may pay the fee. */
export const listSigners = ({
  rawTransaction,
  secondarySignerAddresses = [],
  feePayerAddress,
}: AnyRawTransaction): string[] =>
  [rawTransaction.sender, ...secondarySignerAddresses, ...(feePayerAddress ? [feePayerAddress] : [])].map(
    (address) => address.toStringLong(),
  )
