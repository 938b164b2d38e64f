import { useMemo } from 'react'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'

/** Whose savings the earn pages show; the same object until another account is chosen. */
export function useEarnOwner() {
  const { ready: isReady, account, indexedAccount } = useActiveAccount({ num: 0 }).activeAccount
  const accountId = account?.id ?? ''
  const indexedAccountId = account?.indexedAccountId ?? indexedAccount?.id
  return useMemo(
    () => ({ isReady, accountId, indexedAccountId, key: `${accountId} ${indexedAccountId ?? ''}` }),
    [isReady, accountId, indexedAccountId],
  )
}
