import { useSyncExternalStore } from 'react'
import { platform } from '@platform/index'
import { createNetInfo, type NetInfo } from './createNetInfo'

const { info, configure, refresh } = createNetInfo({ reachability: platform.reachability })

/** Which address tells whether the internet can be reached, and how often it is asked. */
export const configureNetInfo = configure

/** Checks now, and not when it is due. */
export const refreshNetInfo = refresh

export const useNetInfo = (): NetInfo => useSyncExternalStore(info.subscribe, info.get)
