/*
 * Shows the kinds of global atoms on a small example: stored, in memory alone, and computed from
 * `demoPriceAtom` for reading, writing or both. The computed ones hold no value of their own and
 * have no name.
 */
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'
import { globalAtomComputedR, globalAtomComputedRW, globalAtomComputedW } from '../globalAtomComputed'

export const { target: demoPriceAtom, use: useDemoPriceAtom } = globalAtom({
  name: EAtomNames.demoPriceAtom,
  initialValue: 10,
  persist: true,
})

export const { target: demoPriceInfoAtom, use: useDemoPriceInfoAtom } = globalAtom({
  name: EAtomNames.demoPriceInfoAtom,
  initialValue: { price: 10, info: 'info' },
  persist: true,
})

export const { target: demoPriceNotPersistAtom, use: useDemoPriceNotPersistAtom } = globalAtom({
  name: EAtomNames.demoPriceNotPersistAtom,
  initialValue: 3,
})

/**
 * Follows `demoPriceAtom`: a price of 10 reads as 20.
 */
export const { target: demoReadOnlyAtom, use: useDemoReadOnlyAtom } = globalAtomComputedR({
  read: (get) => get(demoPriceAtom.atom()) * 2,
})

export const { target: demoWriteOnlyAtom, use: useDemoWriteOnlyAtom } = globalAtomComputedW({
  // Going through the target waits for the stored price first, so the discount isn't taken from
  // the initial one. A price of 10 with a discount of 3 becomes 7.
  write: (_get, _set, { discount }: { discount: number }) => demoPriceAtom.set((price) => price - discount),
})

export const { target: demoReadWriteAtom, use: useDemoReadWriteAtom } = globalAtomComputedRW({
  read: (get) => String(get(demoPriceAtom.atom()) / 2),
  write: (_get, set, price: number) => set(demoPriceAtom.atom(), price / 2),
})
