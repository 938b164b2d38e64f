import type { Setter } from 'jotai'
import { createJotaiContext } from './createJotaiContext'

/** A kind of stores whose values can all be set back at once. */
export function createResettableJotaiContext() {
  const kind = createJotaiContext()
  const resets: ((set: Setter) => void)[] = []
  return {
    ...kind,
    contextAtom: <Value>(initialValue: Value) => {
      const declared = kind.contextAtom(initialValue)
      resets.push((set) => set(declared.atom(), initialValue))
      return declared
    },
    resetAtoms: (set: Setter): void => resets.forEach((reset) => reset(set)),
  }
}
