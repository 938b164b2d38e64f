import { useState } from 'react'
import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { NetworkStatusBadge, useNetInfo } from '@components/index'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { ETabRoutes } from '@shared/routes'

const perpTabs = [ETabRoutes.Perp, ETabRoutes.WebviewPerpTrade]

/** Whether the connection holds on which the tab in front rests: that to the exchange, or to the internet. */
export function NetworkStatus() {
  const { isInternetReachable } = useNetInfo()
  const [{ connected }] = usePerpsNetworkStatusAtom()
  const [isTrading, setIsTrading] = useState(false)
  useListenTabFocusState(perpTabs, setIsTrading)
  // The exchange's own page has a connection of its own.
  const { perpTabShowWeb: isOnWeb = false } = usePerpTabConfig()
  const isConnected = isTrading && !isOnWeb ? connected : isInternetReachable
  return <NetworkStatusBadge connected={isConnected} badgeSize="sm" />
}
