import type { Getter, PrimitiveAtom, Setter } from 'jotai'

type ContextAtomMethod = <Args extends unknown[], Result>(
  fn: (get: Getter, set: Setter, ...args: Args) => Result,
) => { use: () => (...args: Args) => Result; call: (set: Setter, ...args: Args) => Result }

const withoutMissing = (changes: object) =>
  Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined))

/** The actions that only write one atom. */
export const createAtomUpdaters = (contextAtomMethod: ContextAtomMethod) => ({
  replacing: <Value>(target: () => PrimitiveAtom<Value>) =>
    contextAtomMethod((_get, set, value: Value) => set(target(), value)),

  /** Fields that aren't given keep their values. */
  merging: <Value extends object>(target: () => PrimitiveAtom<Value>) =>
    contextAtomMethod((_get, set, changes: Partial<Value>) =>
      set(target(), (current) => ({ ...current, ...withoutMissing(changes) })),
    ),
})
