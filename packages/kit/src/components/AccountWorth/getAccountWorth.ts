import { accountHelpers } from '@shared/accounts/accountHelpers'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { FoundAddress } from '@shared/types/universalSearch'

export type Worth = {
  amount: string
  currency: string
  /** There is more, of which nobody knows the price. */
  isPart: boolean
}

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
  const { value, currency, isPart = false, partKeys = [] } = known
  const isCounted = (key: string) => {
    if (!networkId) return true
    if (isMerged) return key.endsWith(`_${networkId}`)
    return accountId !== undefined && key === accountHelpers.buildAccountValueKey({ accountId, networkId })
  }
  const parts =
    typeof value === 'object'
      ? Object.entries(value).flatMap(([key, part]) => (isCounted(key) ? [part] : []))
      : [value]
  const sum = parts.reduce((total, part) => total.plus(toDecimalOr(0, part)), toDecimalOr(0, 0))
  if (!sum.gt(0)) return undefined
  return { amount: sum.toFixed(), currency, isPart: isPart || partKeys.some(isCounted) }
}
