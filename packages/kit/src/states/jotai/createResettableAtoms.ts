/*
 * Collects one reset function per declared atom in a shared list, which `resetAtoms` runs through
 * in order of declaration with the caller's `set`.
 */
import type { PrimitiveAtom, Setter } from 'jotai'

/** Declares atoms that can all be set back at once. */
export function createResettableAtoms() {
  const resets: ((set: Setter) => void)[] = []
  return {
    resettable<Value, Declared extends { atom: () => PrimitiveAtom<Value> }>(
      declared: Declared & { atom: () => PrimitiveAtom<Value> },
      initialValue: Value,
    ): Declared {
      resets.push((set) => set(declared.atom(), initialValue))
      return declared
    },
    resetAtoms: (set: Setter) => resets.forEach((reset) => reset(set)),
  }
}
