import { useCallback } from 'react'
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** The stores that screens of one family share. */
export enum EJotaiContextStoreNames {
  accountSelector = 'accountSelector',
  urlAccountHomeTokenList = 'urlAccountHomeTokenList',
  homeTokenList = 'homeTokenList',
  homeApprovalList = 'homeApprovalList',
  discoveryBrowser = 'discoveryBrowser',
  swap = 'swap',
  swapModal = 'swapModal',
  marketWatchList = 'marketWatchList',
  marketWatchListV2 = 'marketWatchListV2',
  universalSearch = 'universalSearch',
  earn = 'earn',
  sendConfirm = 'sendConfirm',
  signatureConfirm = 'signatureConfirm',
  perps = 'perps',
}

/** What tells one scoped store from another. */
export type JotaiContextStoreData = {
  storeName: EJotaiContextStoreNames
  accountSelectorInfo?: { sceneName: EAccountSelectorSceneName; sceneUrl?: string; enabledNum: number[] }
}

/** By store id: the stores that screens use at the moment, and by how many of them. */
export type JotaiContextStoreMap = Record<string, { data: JotaiContextStoreData; count: number }>

export const { target: jotaiContextStoreMapAtom, use: useJotaiContextStoreMapAtom } =
  globalAtom<JotaiContextStoreMap>({ name: EAtomNames.jotaiContextStoreMapAtom, initialValue: {} })

let trackerMap: JotaiContextStoreMap = {}

/** For code outside of screens. */
export const getJotaiContextTrackerMap = (): JotaiContextStoreMap => trackerMap

export function useJotaiContextTrackerMap() {
  const [, setStoreMap] = useJotaiContextStoreMapAtom()
  const setMap = useCallback(
    (map: JotaiContextStoreMap) => {
      trackerMap = map
      void setStoreMap(map)
    },
    [setStoreMap],
  )
  return { setMap }
}
