import { AccountAddress } from '@aptos-labs/ts-sdk'
import { deserializeTransaction } from './deserializeTransaction'
import type { EncodedTxAptos } from './encodedTx'

/**
 * Who pays, by what will be signed. A site may name somebody else beside it, or write the account's address in its own
 * way: then a payment would pass for one that comes in.
 */
export function readSender({ bcsTxn, sender }: EncodedTxAptos): string | undefined {
  if (bcsTxn) return deserializeTransaction(bcsTxn).rawTransaction.sender.toStringLong()
  return sender && AccountAddress.from(sender).toStringLong()
}
