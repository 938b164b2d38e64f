import { atom } from 'jotai'
import type { Getter, PrimitiveAtom, Setter, WritableAtom } from 'jotai'
import { KelvraLocalError } from '@shared/errors'

/** Reads and writes an atom in the scoped store around the calling component. */
export type UseContextAtom = <Value, Args extends unknown[], Result>(
  atom: WritableAtom<Value, Args, Result>,
) => [Awaited<Value>, (...args: Args) => Result]

/** A piece of state that each scoped store has for itself. */
export function contextAtomBase<Value>({
  useContextAtom,
  initialValue,
}: {
  useContextAtom: UseContextAtom
  initialValue: Value
}) {
  const valueAtom: PrimitiveAtom<Value> = atom(initialValue)
  return { atom: () => valueAtom, use: () => useContextAtom(valueAtom) }
}

export function contextAtomComputedBase<Value>({
  useContextAtom,
  read,
}: {
  useContextAtom: UseContextAtom
  read: (get: Getter) => Value
}) {
  const computedAtom = atom<Value, never, never>(read, () => {
    throw new KelvraLocalError('A computed atom can not be written')
  })
  return { atom: () => computedAtom, use: () => useContextAtom(computedAtom) }
}

/** An action over a scoped store's atoms. Screens get it by `use`; another running action reaches it by `call`. */
export function contextAtomMethodBase<Args extends unknown[], Result>({
  useContextAtom,
  fn,
}: {
  useContextAtom: UseContextAtom
  fn: (get: Getter, set: Setter, ...args: Args) => Result
}) {
  const method = atom(null, fn)
  return {
    use: () => useContextAtom(method)[1],
    call: (set: Setter, ...args: Args): Result => set(method, ...args),
  }
}
