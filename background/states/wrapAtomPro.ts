import { atom } from 'jotai'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { appSingletons } from '@shared/singletons/appSingletons'
import type { AtomUpdate, AtomUpdater } from './AtomUpdate'
import { ensureNotPromise } from './ensureNotPromise'
import type { CrossAtom } from './JotaiCrossAtom'
import { JOTAI_RESET } from './JOTAI_RESET'
import { isSyncRecordOf } from './SyncRecord'
import type { ValueAtom } from './ValueAtom'

/** Only a browser extension has its screens and its background apart. */
export type ProcessRole = Pick<typeof platformEnv, 'isExtensionUi' | 'isExtensionBackground'>

const isUpdater = <Value>(update: AtomUpdate<Value>): update is AtomUpdater<Value> =>
  typeof update === 'function'

/**
 * The atom that everybody writes through. Up to its first wait a write runs at once, so updaters that follow each
 * other see each other's results. Only where screens have a process of their own do writes travel.
 */
export function wrapAtomPro<Value>(
  name: string,
  valueAtom: ValueAtom<Value>,
  { isExtensionUi, isExtensionBackground }: ProcessRole = platformEnv,
): CrossAtom<Value, [AtomUpdate<Value>], Promise<void>> {
  const wrapped = atom(
    (get) => get(valueAtom),
    async (get, set, update: AtomUpdate<Value>) => {
      ensureNotPromise(update)
      if (!valueAtom.isLoaded) await valueAtom.storageReady

      const previous = get(valueAtom)
      ensureNotPromise(previous)
      const next = isUpdater(update) ? update(previous) : update
      if (isUpdater(update) && next === previous) return
      const payload = next instanceof Promise ? await next : next
      ensureNotPromise(payload)

      const isSynced = isExtensionUi && isSyncRecordOf<Value>(name, payload)
      const asked = isSynced ? payload.payload : payload
      const value = asked === JOTAI_RESET ? valueAtom.initialValue : asked
      if (isExtensionUi && !isSynced) {
        await appSingletons.$jotaiBgSync?.proxyStateUpdateActionFromUiToBg({ name, payload: value })
        return
      }
      await set(valueAtom, value)
      if (isExtensionBackground) {
        await appSingletons.$jotaiBgSync?.broadcastStateUpdateFromBgToUi({ name, payload: value })
      }
    },
  )
  return Object.assign(wrapped, { storageReady: valueAtom.storageReady })
}
