import { atom } from 'jotai'
import type { ValueAtom } from './ValueAtom'

/** The value lasts as long as the process. */
export function createValueAtom<Value>(initialValue: Value): ValueAtom<Value> {
  const held = atom(initialValue)
  const valueAtom = atom(
    (get) => get(held),
    (_get, set, value: Value) => set(held, value),
  )
  return Object.assign(valueAtom, { initialValue, storageReady: Promise.resolve(), isLoaded: true })
}
