/*
 * Points the reachability probe at the wallet endpoint and acts on what it reports. The effects
 * work independently: one configures the probe, one settles a finished network diagnosis once the
 * app is online, and one loads the diagnosis result page ahead of need. An event can also ask for
 * a fresh probe at any time.
 */
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDevSettingsPersistAtom, useNetworkDoctorStateAtom } from '@background/states/atoms'
import { configureNetInfo, refreshNetInfo, useNetInfo } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { networkDoctorPages } from '@kit/views/NetworkDoctor/pages'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointsMapByDevSettings } from '@shared/endpoints/endpoints'
import { KELVRA_HEALTH_CHECK_URL } from '@shared/endpoints/serverCalls'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { EModalNetworkDoctorPages } from '@shared/routes'

/** Finds out whether the app is online by asking the wallet server. */
export function NetworkReachabilityTracker() {
  const [devSettings] = useDevSettingsPersistAtom()
  // A string, so the effect below compares it by value: the probe is configured anew when the
  // developer settings lead to another endpoint, but not when some other setting changes.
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

  const { isInternetReachable, isRawInternetReachable } = useNetInfo()
  const [{ status }] = useNetworkDoctorStateAtom()
  // Depends on both values, so it runs whether the network returns after the diagnosis has ended
  // or the diagnosis ends while online. One with any other status is left alone.
  useEffect(() => {
    // What was found while offline says nothing about the next time.
    if (isInternetReachable && (status === 'completed' || status === 'failed')) {
      void backgroundApiProxy.serviceNetworkDoctor.settleNetworkDiagnostics()
    }
  }, [isInternetReachable, status])
  useEffect(() => {
    // Once it is needed, its code can't be loaded any more.
    const { component } = networkDoctorPages[EModalNetworkDoctorPages.NetworkDoctorResult]
    // A failed preload is ignored, as nothing on screen waits for it. It is tried again when the
    // connection has gone and come back.
    if (isRawInternetReachable) component.preload().catch(() => undefined)
  }, [isRawInternetReachable])
  return null
}
