import { useEffect } from 'react'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { configureNetInfo, refreshNetInfo } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointsMapByDevSettings } from '@shared/endpoints/endpoints'
import { KELVRA_HEALTH_CHECK_URL } from '@shared/endpoints/serverCalls'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Finds out whether the app is online by asking the wallet server. */
export function NetworkReachabilityTracker() {
  const [devSettings] = useDevSettingsPersistAtom()
  const endpoint = getEndpointsMapByDevSettings(devSettings)[EServiceEndpointEnum.Wallet]
  useEffect(() => {
    configureNetInfo({
      reachabilityUrl: endpoint + KELVRA_HEALTH_CHECK_URL,
      reachabilityLongTimeout: 60_000,
      reachabilityShortTimeout: 5000,
      reachabilityRequestTimeout: 10_000,
    })
  }, [endpoint])
  useAppEvent(EAppEventBusNames.RefreshNetInfo, refreshNetInfo)
  return null
}
