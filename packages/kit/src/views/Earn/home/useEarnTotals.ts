import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { buildEarnAccountsKey, useEarnActions, useEarnAtom } from '@kit/states/jotai/contexts/earn'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { useEarnOwner } from './useEarnOwner'

/** What the account has in all products together. What it had at the last visit stands until there is an answer. */
export function useEarnTotals() {
  const { isReady, accountId, indexedAccountId } = useEarnOwner()
  const [{ earnAccount, refreshTrigger }] = useEarnAtom()
  const actions = useEarnActions()
  const networkId = getNetworkIdsMap().zodoradaz
  const key = buildEarnAccountsKey({ accountId, indexAccountId: indexedAccountId, networkId })
  const { id: currency } = useSettingsPersistAtom()[0].currencyInfo
  const hasWallet = Boolean(accountId || indexedAccountId)
  const { result: failedKey } = usePromiseResult(
    async () => {
      if (!isReady || !hasWallet) return undefined
      try {
        const totals = await backgroundApiProxy.serviceStaking.fetchAccountOverview({
          accountId,
          indexedAccountId,
          networkId,
        })
        actions.current.updateEarnAccounts({ key, earnAccount: { ...totals, currency } })
        return undefined
      } catch {
        return key
      }
    },
    [isReady, hasWallet, key, currency, refreshTrigger],
    { revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  return {
    hasWallet: !isReady || hasWallet,
    totals: isReady ? earnAccount[key] : undefined,
    hasFailed: failedKey === key,
  }
}
