import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  usePerpsActiveAccountAtom,
  usePerpsActiveAccountStatusAtom,
  usePerpsActiveAccountSummaryAtom,
} from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const { serviceHyperliquid, serviceNetwork } = backgroundApiProxy

/** The home screen's account is the one that trades. */
export function useFollowAccount({ isInUse }: { isInUse: boolean }): void {
  const { ready, indexedAccount, dbAccount, account, wallet } = useActiveAccount({ num: 0 }).activeAccount
  const indexedAccountId = indexedAccount?.id
  const accountId = indexedAccountId ? undefined : (dbAccount ?? account)?.id
  const walletId = wallet?.id

  const [changes, setChanges] = useState(0)
  const countChange = () => setChanges((count) => count + 1)
  // It may have got its address only now.
  useAppEvent(EAppEventBusNames.AccountUpdate, countChange)
  useAppEvent(EAppEventBusNames.NetworkDeriveTypeChanged, countChange)

  useEffect(() => {
    if (!ready) return undefined
    let isNewest = true
    const follow = async () => {
      // The home screen may show another network, with other types of addresses.
      const deriveType = await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId: PERPS_NETWORK_ID })
      if (!isNewest) return
      await serviceHyperliquid.changeActivePerpsAccount({
        indexedAccountId,
        accountId,
        walletId,
        deriveType: deriveType ?? 'default',
      })
    }
    follow().catch(() => undefined)
    return () => {
      isNewest = false
    }
  }, [ready, indexedAccountId, accountId, walletId, changes])

  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  useEffect(() => {
    // Also after each unlocking: the lock has dropped the key that trades.
    if (isInUse && accountAddress) serviceHyperliquid.checkPerpsAccountStatus().catch(() => undefined)
  }, [isInUse, accountAddress])

  const [{ details }] = usePerpsActiveAccountStatusAtom()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  const hasMoney = summary?.accountAddress === accountAddress && Number(summary?.accountValue) > 0
  // The first deposit makes the exchange know the account.
  const isNowKnown = hasMoney && details?.activatedOk === false
  useEffect(() => {
    if (isInUse && isNowKnown) serviceHyperliquid.checkPerpsAccountStatus().catch(() => undefined)
  }, [isInUse, isNowKnown])
}
