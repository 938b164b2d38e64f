import { atom, createStore } from 'jotai'
import type { JotaiContextStoreData } from '@background/states/atoms'
import { buildJotaiContextStoreId } from './buildJotaiContextStoreId'
import type { JotaiStore } from './createJotaiContext'

/** In each registered store: what it was made for. */
export const contextStoreDataAtom = atom<JotaiContextStoreData | undefined>(undefined)

/** The stores that pages share although none lies within the other. */
export class JotaiContextStore {
  readonly storeCache = new Map<string, JotaiStore>()
  private readonly ownerCounts = new Map<string, number>()
  private readonly removalListeners = new Set<() => void>()

  createStore(data: JotaiContextStoreData): JotaiStore {
    const store = createStore()
    store.set(contextStoreDataAtom, data)
    this.storeCache.set(buildJotaiContextStoreId(data), store)
    return store
  }

  getStore(data: JotaiContextStoreData): JotaiStore | undefined {
    return this.storeCache.get(buildJotaiContextStoreId(data))
  }

  removeStore(data: JotaiContextStoreData): void {
    if (this.storeCache.delete(buildJotaiContextStoreId(data))) {
      for (const listener of this.removalListeners) listener()
    }
  }

  getOrCreateStore(data: JotaiContextStoreData): JotaiStore {
    return this.getStore(data) ?? this.createStore(data)
  }

  /** The store goes with the last of its owners. Returns the way to give it up. */
  addOwner(data: JotaiContextStoreData): () => void {
    const id = buildJotaiContextStoreId(data)
    this.ownerCounts.set(id, (this.ownerCounts.get(id) ?? 0) + 1)
    return () => {
      const count = (this.ownerCounts.get(id) ?? 1) - 1
      this.ownerCounts.set(id, count)
      if (count > 0) return
      this.ownerCounts.delete(id)
      this.removeStore(data)
    }
  }

  /** Who shows a store that was removed has to go on with the next one. */
  onStoreRemoved = (listener: () => void): (() => void) => {
    this.removalListeners.add(listener)
    return () => this.removalListeners.delete(listener)
  }
}

export const jotaiContextStore = new JotaiContextStore()
