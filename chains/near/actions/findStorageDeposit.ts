import type { Transaction } from '@near-js/transactions'
import { FT_MINIMUM_STORAGE_BALANCE_LARGE } from '../transactions/buildTransferActions'
import { readArgs } from './readArgs'

/**
 * In yoctoNEAR: what is paid, right before a transfer of tokens, for the recipient's place in their contract. Coins for
 * anybody else, or more than such a place can cost, are a payment like any other.
 */
export function findStorageDeposit({ actions }: Pick<Transaction, 'actions'>): bigint | undefined {
  const [place, transfer] = actions.map(({ functionCall }) => functionCall)
  if (actions.length !== 2 || place?.methodName !== 'storage_deposit') return undefined
  if (transfer?.methodName !== 'ft_transfer') return undefined
  const { account_id: holder } = readArgs(place.args)
  const isForRecipient = holder !== undefined && holder === readArgs(transfer.args).receiver_id
  return isForRecipient && place.deposit <= FT_MINIMUM_STORAGE_BALANCE_LARGE ? place.deposit : undefined
}
