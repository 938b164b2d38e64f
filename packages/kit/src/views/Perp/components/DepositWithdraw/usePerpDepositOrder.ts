/*
 * Selects one account's pending deposits from the list shared by all accounts, and sets off the
 * background loop that fetches their state on mounting and after a change of account.
 */
import { useEffect, useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsDepositOrderAtom } from '@background/states/atoms'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'

type Owner = Pick<PerpDepositOrder, 'accountId' | 'indexedAccountId'>

/** The deposits of one account that haven't arrived yet. */
export function usePerpDepositOrder({ accountId, indexedAccountId }: Owner): {
  perpDepositOrder: PerpDepositOrder[]
} {
  const [{ orders }] = usePerpsDepositOrderAtom()
  useEffect(() => {
    void backgroundApiProxy.serviceSwap.perpDepositOrderFetchLoop()
  }, [accountId, indexedAccountId])
  // An empty id and a missing one count as the same, on both sides. Both ids must match, so an
  // order with another indexed account is left out.
  const perpDepositOrder = useMemo(
    () =>
      orders.filter(
        (order) =>
          (order.accountId || undefined) === (accountId || undefined) &&
          (order.indexedAccountId || undefined) === (indexedAccountId || undefined),
      ),
    [orders, accountId, indexedAccountId],
  )
  return { perpDepositOrder }
}
