/*
 * Keeps the trading data up to date and draws nothing. Effects works out whether the tab is in use
 * and hands that to the hooks that follow the account and subscribe to the feeds; taking in
 * messages and loading markets go on regardless.
 */
import { useState } from 'react'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { useIsAppActive } from '@kit/hooks/useIsAppActive'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETabRoutes } from '@shared/routes'
import { useFeedUpdates } from './useFeedUpdates'
import { useFollowAccount } from './useFollowAccount'
import { useLoadMarkets } from './useLoadMarkets'
import { useSubscriptions } from './useSubscriptions'

function Effects() {
  const [isTabInFront, setIsTabInFront] = useState(false)
  // A page over the tab doesn't count as leaving it.
  useListenTabFocusState(ETabRoutes.Perp, setIsTabInFront)
  const [isLocked] = useAppIsLockedAtom()
  const { perpTabShowWeb: isOnWeb = false } = usePerpTabConfig()
  const isInUse = isTabInFront && !isLocked && !isOnWeb
  const isAppActive = useIsAppActive()

  useFeedUpdates()
  useLoadMarkets()
  useFollowAccount({ isInUse })
  // An app in the background counts as out of use only for the subscriptions, not for following
  // the account.
  useSubscriptions({ isInUse: isInUse && isAppActive, isOnWeb })
  return null
}

/**
 * useFollowAccount reads the home screen's account, which this provider has to supply.
 */
export const PerpsGlobalEffects = () => (
  <HomeAccountSelectorProviderMirror>
    <Effects />
  </HomeAccountSelectorProviderMirror>
)
