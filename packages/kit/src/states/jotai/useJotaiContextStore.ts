import { useSyncExternalStore } from 'react'
import type { JotaiContextStoreData } from '@background/states/atoms'
import type { JotaiStore } from './createJotaiContext'
import { jotaiContextStore } from './jotaiContextStore'

/** The store that all pages of a family share. Whoever renders first makes it. */
export const useJotaiContextStore = (data: JotaiContextStoreData): JotaiStore =>
  useSyncExternalStore(jotaiContextStore.onStoreRemoved, () => jotaiContextStore.getOrCreateStore(data))
