import { accountHelpers } from '@shared/accounts/accountHelpers'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AccountListData } from '../../hooks/useAccountListData'

export type Worth = { amount: string; currency: string }

/** What is known of an account's worth: on the network that the list is for, or else on all of them. */
export function getAccountWorth({
  list: { accountsValue, linkedNetworkId: networkId },
  id,
  accountId,
}: {
  list: AccountListData
  /** Of the row. */
  id: string
  /** On the network. */
  accountId?: string
}): Worth | undefined {
  const known = accountsValue.find((value) => value.accountId === id)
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
