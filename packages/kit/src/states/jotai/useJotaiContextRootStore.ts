import { useEffect, useEffectEvent } from 'react'
import type { JotaiContextStoreData } from '@background/states/atoms'
import { buildJotaiContextStoreId } from './buildJotaiContextStoreId'
import type { JotaiStore } from './createJotaiContext'
import { jotaiContextStore } from './jotaiContextStore'
import { useJotaiContextStore } from './useJotaiContextStore'

/** For root providers: the store lasts as long as they do, also when another page uses more of it. */
export function useJotaiContextRootStore(data: JotaiContextStoreData): JotaiStore {
  const store = useJotaiContextStore(data)
  const id = buildJotaiContextStoreId(data)
  const own = useEffectEvent(() => jotaiContextStore.addOwner(data))
  useEffect(() => own(), [id])
  return store
}
