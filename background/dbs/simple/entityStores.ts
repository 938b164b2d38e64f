import { platform } from '@platform/index'
import { appSingletons } from '@shared/singletons/appSingletons'
import { appResetState } from '@shared/storage/appResetState'
import { appStorage } from '@shared/storage/appStorage'

export type EntityStorage = Pick<typeof appStorage, 'getItem' | 'setItem' | 'removeItem'>

/** For entities of many rows. */
export type RowStorage = EntityStorage &
  Pick<typeof appStorage, 'getAllItems' | 'getAllKeys' | 'multiGet' | 'multiSet' | 'multiRemove'>

/** What entities are built on. */
type EntityStores = {
  appStorage: RowStorage
  /** For login tokens: the whole value is one secure item, never stored in the clear. */
  secureStorage: EntityStorage
  /** What tells an account's own records from others'; nothing while the account has no address. */
  getAccountXpubOrAddress: (account: { networkId: string; accountId: string }) => Promise<string | null>
}

export const entityStores: EntityStores = {
  appStorage,
  secureStorage: {
    getItem: async (key) => (await platform.secureItems.get(key)) ?? null,
    setItem: async (key, value) => {
      appResetState.checkNotInResetting()
      await platform.secureItems.set({ name: key, value })
    },
    removeItem: (key) => platform.secureItems.remove(key),
  },
  getAccountXpubOrAddress: async (account) =>
    (await appSingletons.$backgroundApiProxy?.serviceAccount.getAccountXpubOrAddress(account)) ?? null,
}
