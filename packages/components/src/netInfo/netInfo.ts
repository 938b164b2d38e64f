import { useSyncExternalStore } from 'react'
import { platform } from '@platform/index'
import { healthCheckRequest } from '@shared/ipTable/healthCheckRequest'
import { createNetInfo, type NetInfo } from './createNetInfo'

const { info, configure, refresh } = createNetInfo({
  reachability: platform.reachability,
  // On the way of the app's other requests: where a name is blocked, they may still arrive.
  probe: ({ url, timeoutMs }) =>
    healthCheckRequest({ url, timeout: timeoutMs, headers: { 'cache-control': 'no-cache' } }).then(
      () => true,
      () => false,
    ),
})

/** Which address tells whether the internet can be reached, and how often it is asked. */
export const configureNetInfo = configure

/** Checks now, and not when it is due. */
export const refreshNetInfo = refresh

export const useNetInfo = (): NetInfo => useSyncExternalStore(info.subscribe, info.get)
