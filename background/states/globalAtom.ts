/*
 * Builds the pair by which a global atom is exported. `globalAtom` picks a stored or an in-memory
 * value atom, registers its loading so that the start of the app can wait for it, and wraps it
 * with `wrapAtomPro` before `globalAtomPair` adds handle and hook.
 */
import { useAtom } from 'jotai'
import type { AtomUpdate } from './AtomUpdate'
import { createPersistedValueAtom } from './createPersistedValueAtom'
import { createValueAtom } from './createValueAtom'
import type { EAtomNames } from './EAtomNames'
import { jotaiDefaultStore } from './jotaiDefaultStore'
import { JotaiCrossAtom } from './JotaiCrossAtom'
import type { CrossAtom } from './JotaiCrossAtom'
import { addStoredValue } from './storedValuesReady'
import { wrapAtomPro } from './wrapAtomPro'

/** The handle for services and the hook for screens. */
export const globalAtomPair = <Value, Args extends unknown[], Result>(
  name: string,
  atom: CrossAtom<Value, Args, Result>,
) => ({
  target: new JotaiCrossAtom(name, () => atom),
  // The store is named, since a provider around the component would otherwise supply another one
  // than services write to.
  use: () => useAtom(atom, { store: jotaiDefaultStore }),
})

/** A piece of state that services and screens share. With `persist` it survives restarts. */
export function globalAtom<Value>({
  name,
  initialValue,
  persist = false,
  complete,
}: {
  name: EAtomNames
  initialValue: Value
  persist?: boolean
  /**
   * Has an effect with `persist` only; an atom in memory keeps its initial value as given.
   */
  complete?: (value: Value) => Value
}) {
  const valueAtom = persist
    ? createPersistedValueAtom({ name, initialValue, complete })
    : createValueAtom(initialValue)
  // An atom in memory brings a promise that is already settled, so it delays nothing.
  addStoredValue(valueAtom.storageReady)
  return globalAtomPair<Value, [AtomUpdate<Value>], Promise<void>>(name, wrapAtomPro(name, valueAtom))
}
