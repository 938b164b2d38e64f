import { useState } from 'react'
import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { NetworkStatusBadge, Stack, useNetInfo } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { ETabRoutes } from '@shared/routes'

const perpTabs = [ETabRoutes.Perp, ETabRoutes.WebviewPerpTrade]

/** Whether the connection holds on which the tab in front rests: that to the exchange, or to the internet. */
export function NetworkStatus() {
  const { isInternetReachable } = useNetInfo()
  const [{ connected, isLost = false }] = usePerpsNetworkStatusAtom()
  const [isTrading, setIsTrading] = useState(false)
  useListenTabFocusState(perpTabs, setIsTrading)
  // The exchange's own page has a connection of its own.
  const { perpTabShowWeb: isOnWeb = false } = usePerpTabConfig()
  const isOfExchange = isTrading && !isOnWeb
  const isConnected = isOfExchange ? connected : isInternetReachable
  const isLate = useIsLate(isOfExchange && !connected, ANSWER_PATIENCE_MS)
  // It has only just been asked.
  if (isOfExchange && !connected && !isLost && !isLate) return <Stack height={26} />
  return <NetworkStatusBadge connected={isConnected} badgeSize="sm" />
}
