import { accountHelpers } from '@shared/accounts/accountHelpers'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { FoundAddress } from '@shared/types/universalSearch'

export type Worth = { amount: string; currency: string }

/** What is known of an account's worth: on the network, or without one on all of them. */
export function getAccountWorth({
  known,
  networkId,
  accountId,
}: {
  known: FoundAddress['accountsValue']
  networkId?: string
  /** On the network. */
  accountId?: string
}): Worth | undefined {
  if (!known) return undefined
  const { value, currency } = known
  if (typeof value !== 'object') return value === undefined ? undefined : { amount: value, currency }
  if (networkId) {
    const amount = accountId && value[accountHelpers.buildAccountValueKey({ accountId, networkId })]
    return amount ? { amount, currency } : undefined
  }
  const sum = Object.values(value).reduce(
    (total, part) => total.plus(toDecimalOr(0, part)),
    toDecimalOr(0, 0),
  )
  return { amount: sum.toFixed(), currency }
}
