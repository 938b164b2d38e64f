/*
 * Turns the fields of a scene into the data, the config and the slot numbers of its store.
 */
import { useMemo } from 'react'
import { EJotaiContextStoreNames, type JotaiContextStoreData } from '@background/states/atoms'
import type { AccountSelectorSceneInfo } from './atoms'

/** The same objects for the same scene, however often the caller renders. */
export const useAccountSelectorStoreData = ({
  sceneName,
  sceneUrl,
  enabledNumStr,
}: AccountSelectorSceneInfo & { enabledNumStr: string }): {
  data: JotaiContextStoreData
  config: AccountSelectorSceneInfo
  enabledNum: number[]
} =>
  useMemo(() => {
    // The numbers arrive as one string because a string compares by value in the dependencies,
    // where a fresh array would rebuild all on each render: '0,1' gives [0, 1].
    const enabledNum = enabledNumStr.split(',').map(Number)
    return {
      data: {
        storeName: EJotaiContextStoreNames.accountSelector,
        accountSelectorInfo: { sceneName, sceneUrl, enabledNum },
      },
      config: { sceneName, sceneUrl },
      enabledNum,
    }
  }, [sceneName, sceneUrl, enabledNumStr])
