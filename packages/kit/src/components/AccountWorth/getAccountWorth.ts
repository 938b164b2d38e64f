import { accountHelpers } from '@shared/accounts/accountHelpers'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { FoundAddress } from '@shared/types/universalSearch'

export type Worth = { amount: string; currency: string }

/**
 * What is known of an account's worth: on the network, or without one on all of them. Nothing instead of 0:
 * that would be wrong where nobody knows a price, and of an imported account with money on other networks.
 */
export function getAccountWorth({
  known,
  networkId,
  accountId,
  isMerged,
}: {
  known: FoundAddress['accountsValue']
  networkId?: string
  /** On the network. */
  accountId?: string
  /** The accounts of all address types count. */
  isMerged?: boolean
}): Worth | undefined {
  if (!known) return undefined
  const { value, currency } = known
  const readParts = () => {
    if (typeof value !== 'object') return [value]
    if (!networkId) return Object.values(value)
    if (isMerged) {
      return Object.entries(value).flatMap(([key, part]) => (key.endsWith(`_${networkId}`) ? [part] : []))
    }
    return accountId ? [value[accountHelpers.buildAccountValueKey({ accountId, networkId })]] : []
  }
  const sum = readParts().reduce((total, part) => total.plus(toDecimalOr(0, part)), toDecimalOr(0, 0))
  return sum.gt(0) ? { amount: sum.toFixed(), currency } : undefined
}
