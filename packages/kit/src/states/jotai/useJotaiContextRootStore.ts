import { useEffect } from 'react'
import type { JotaiContextStoreData } from '@background/states/atoms'
import type { JotaiStore } from './createJotaiContext'
import { jotaiContextStore } from './jotaiContextStore'
import { useJotaiContextStore } from './useJotaiContextStore'

/** For root providers: the store lasts as long as they do. Hand in the same data object each time. */
export function useJotaiContextRootStore(data: JotaiContextStoreData): JotaiStore {
  const store = useJotaiContextStore(data)
  useEffect(() => jotaiContextStore.addOwner(data), [data])
  return store
}
