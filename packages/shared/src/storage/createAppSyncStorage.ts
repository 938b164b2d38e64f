import type { Platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { AppResetState } from './appResetState'

export type AppSyncStorage = ReturnType<typeof createAppSyncStorage>

/** The synchronous store with objects, and closed to new values while the app is being reset. */
export function createAppSyncStorage({
  store,
  resetState,
}: {
  store: Platform['syncStorage']
  resetState: Pick<AppResetState, 'checkNotInResetting'>
}) {
  return {
    ...store,
    set: (key: string, value: string | number | boolean) => {
      resetState.checkNotInResetting()
      store.set(key, value)
    },
    setObject: (key: string, value: object) => {
      resetState.checkNotInResetting()
      if (!isPlainObject(value)) throw new KelvraLocalError('value must be a plain object')
      store.set(key, JSON.stringify(value))
    },
    /** Gives nothing for a text that is no object, so callers fall back to their defaults. */
    getObject: (key: string): Record<string, unknown> | undefined => {
      try {
        const value: unknown = JSON.parse(store.getString(key) || 'null')
        return isPlainObject(value) ? value : undefined
      } catch {
        return undefined
      }
    },
  }
}
