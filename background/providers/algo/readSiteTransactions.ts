/*
 * Decides which transactions of a site's list the connected account is to sign. Each item is
 * decoded first, also those for others, then left out if its list of signers is empty, or else
 * held against the account. One bad item refuses the whole list.
 */
import { base64 } from '@scure/base'
import { decodeUnsignedTransaction } from 'algosdk'
import type { Transaction } from 'algosdk'
import { web3Errors } from '@bridge/web3Errors'
import { readFields } from '@shared/helpers/readFields'

/** The codes of ARC-1. */
const refuse = (code: 4100 | 4200 | 4300, message: string) => web3Errors.provider.custom({ code, message })

function readTransaction(txn: unknown): Transaction {
  try {
    return decodeUnsignedTransaction(base64.decode(String(txn)))
  } catch {
    throw refuse(4300, 'Not an Algorand transaction')
  }
}

/** The site's transactions in their order; nothing in place of those that others sign. */
export function readSiteTransactions({
  transactions,
  address,
}: {
  transactions: unknown
  /** Of the connected account. */
  address: string
}): (Transaction | undefined)[] {
  const read = (item: unknown) => {
    const { txn, signers, authAddr, msig } = readFields(item)
    const tx = readTransaction(txn)
    if (Array.isArray(signers) && signers.length === 0) return undefined
    // An absent authAddr drops out here. For account A, sender A with signers [A, B] leaves [B],
    // which is refused.
    const strangers = [tx.sender.toString(), authAddr, ...(Array.isArray(signers) ? signers : [])].filter(
      (signer) => signer && signer !== address,
    )
    if (msig) throw refuse(4200, 'Accounts with several keys are not supported')
    if (strangers.length > 0) throw refuse(4100, `The site is connected to ${address} only`)
    return tx
  }
  const group = Array.isArray(transactions) ? transactions.map(read) : []
  // Left-out items keep their places, so that results can be matched by position; a list without
  // any own transaction is refused like an empty one.
  if (group.some(Boolean)) return group
  throw refuse(4300, 'There is nothing to sign')
}
