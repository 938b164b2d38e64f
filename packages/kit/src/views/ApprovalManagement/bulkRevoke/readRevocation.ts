/*
 * Flattens an unsigned approval transaction into the fields that a run needs, passing the optional
 * ones through checkIsDefined so that later code can take them as given.
 */
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** A transaction that takes one token's approval back, and whose. */
export type Revocation = {
  /**
   * Kept whole for sending; the fields below serve lookups.
   */
  unsignedTx: UnsignedTx
  uuid: string
  accountId: string
  networkId: string
  tokenAddress: string
  owner: string
  spender: string
}

export function readRevocation(unsignedTx: UnsignedTx): Revocation {
  const { uuid, accountId, networkId, approveInfo } = unsignedTx
  const { owner, spender, tokenInfo } = checkIsDefined(approveInfo)
  return {
    unsignedTx,
    uuid: checkIsDefined(uuid),
    accountId: checkIsDefined(accountId),
    networkId: checkIsDefined(networkId),
    tokenAddress: checkIsDefined(tokenInfo).address,
    owner,
    spender,
  }
}
