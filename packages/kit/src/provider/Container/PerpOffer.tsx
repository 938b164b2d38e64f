import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsActiveAccountAtom, usePerpsCommonConfigPersistAtom } from '@background/states/atoms'
import { useNetInfo } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { useFollowAccount } from '@kit/views/Perp/effects/useFollowAccount'

const { serviceHyperliquid } = backgroundApiProxy

/** The first screen comes first. */
const DELAY_MS = 1000

/** Whoever has money at the exchange gets the tab, also on a phone that has never seen it there. */
function HoldingsCheck() {
  useFollowAccount({ isInUse: false })
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  useEffect(() => {
    if (accountAddress) serviceHyperliquid.checkHoldings({ accountAddress }).catch(() => undefined)
  }, [accountAddress])
  return null
}

/** Finds out whether there are perpetuals here: their tab waits for it. */
export function PerpOffer() {
  const { isInternetReachable } = useNetInfo()
  const [{ perpConfigCommon }] = usePerpsCommonConfigPersistAtom()
  useEffect(() => {
    if (!isInternetReachable) return undefined
    // What was known before goes on.
    const ask = () => void serviceHyperliquid.updatePerpsConfigByServerWithCache().catch(() => undefined)
    const timer = setTimeout(ask, DELAY_MS)
    return () => clearTimeout(timer)
  }, [isInternetReachable])
  return (
    perpConfigCommon.disablePerp && (
      <HomeAccountSelectorProviderMirror>
        <HoldingsCheck />
      </HomeAccountSelectorProviderMirror>
    )
  )
}
