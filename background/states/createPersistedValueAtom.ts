import { atom } from 'jotai'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { appResetState } from '@shared/storage/appResetState'
import { appStorage } from '@shared/storage/appStorage'
import { jotaiDefaultStore } from './jotaiDefaultStore'
import { restoreStoredValue } from './restoreStoredValue'
import type { ValueAtom } from './ValueAtom'

type AtomStorage = Pick<typeof appStorage, 'getItem' | 'setItem'>

/** The value survives restarts. A write settles once it is stored. */
export function createPersistedValueAtom<Value>({
  name,
  initialValue,
  complete = (value) => value,
  storage = appStorage,
}: {
  name: string
  initialValue: Value
  /** Adds what can't stand in the initial value and must then stay, such as a random id. */
  complete?: (value: Value) => Value
  storage?: AtomStorage
}): ValueAtom<Value> {
  const key = `g_states_v5:${name}`
  const held = atom(initialValue)

  const write = async (value: Value) => {
    // What is written during a reset is wiped anyway.
    if (!appResetState.getIsResetting()) await storage.setItem(key, JSON.stringify(value))
  }

  const load = async () => {
    const stored = restoreStoredValue({
      text: await storage.getItem(key),
      initialValue,
      onBroken: (path) => defaultLogger.app.error.log(`Stored state is broken: ${name}${path}`),
    })
    const value = complete(stored)
    if (value !== stored) await write(value)
    jotaiDefaultStore.set(held, value)
  }

  const storageReady = load()
  const valueAtom: ValueAtom<Value> = Object.assign(
    atom(
      (get) => get(held),
      (_get, set, asked: Value) => {
        // The initial value comes back incomplete.
        const value = complete(asked)
        set(held, value)
        return write(value)
      },
    ),
    { initialValue, storageReady, isLoaded: false },
  )
  storageReady.then(
    () => {
      valueAtom.isLoaded = true
    },
    // Whoever reads or writes the atom meets the failure.
    () => undefined,
  )
  return valueAtom
}
