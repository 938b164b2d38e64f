import type { Getter, PrimitiveAtom, Setter } from 'jotai'

type ContextAtomMethod = <Args extends unknown[], Result>(
  fn: (get: Getter, set: Setter, ...args: Args) => Result,
) => { use: () => (...args: Args) => Result; call: (set: Setter, ...args: Args) => Result }

/** Fields whose value isn't given are left out. */
export const withoutMissing = <Changes extends object>(changes: Changes): Changes =>
  Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined)) as Changes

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
