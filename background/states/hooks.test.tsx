/*
 * Runs the hooks inside rendered components: first a global atom's, which must stay in step with
 * its handle, then those of the context builders, over a store that the test can exchange. Writes
 * are wrapped in `act`, so that React has handled them before the next check.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { createStore, useAtom } from 'jotai'
import { expect, it } from 'vitest'
import { demoPriceNotPersistAtom, useDemoPriceNotPersistAtom } from './atoms'
import { contextAtomBase, contextAtomComputedBase, contextAtomMethodBase } from './contextAtoms'
import type { UseContextAtom } from './contextAtoms'
import { JOTAI_RESET } from './JOTAI_RESET'

it('shows a screen what services write, and the other way round', async () => {
  const { result } = renderHook(useDemoPriceNotPersistAtom)
  expect(result.current[0]).toBe(3)
  await act(() => demoPriceNotPersistAtom.set(4))
  await waitFor(() => expect(result.current[0]).toBe(4))
  await act(() => result.current[1](JOTAI_RESET))
  expect(await demoPriceNotPersistAtom.get()).toBe(3)
})

it('gives each scoped store values of its own, which its actions share', async () => {
  let store = createStore()
  // Reads the variable at each render, so a component rendered after the exchange below gets the
  // new store.
  const useContextAtom: UseContextAtom = (atom) => useAtom(atom, { store })
  const count = contextAtomBase({ useContextAtom, initialValue: 1 })
  const doubled = contextAtomComputedBase({ useContextAtom, read: (get) => get(count.atom()) * 2 })
  const add = contextAtomMethodBase({
    useContextAtom,
    fn: (get, set, a: number, b: number) => {
      set(count.atom(), get(count.atom()) + a + b)
      return get(count.atom())
    },
  })
  // `call` passes on the running action's setter, which keeps both actions in the same store.
  const addTen = contextAtomMethodBase({ useContextAtom, fn: (_get, set) => add.call(set, 4, 6) })
  const useScreen = () => ({ add: add.use(), addTen: addTen.use(), doubled: doubled.use()[0] })

  const { result } = renderHook(useScreen)
  await act(async () => {
    // 1 + 1 + 2 gives 4, then 4 + 4 + 6 gives 14: the second action sees the first one's write
    // without a render in between.
    expect([result.current.add(1, 2), result.current.addTen()]).toEqual([4, 14])
  })
  expect(result.current.doubled).toBe(28)
  store = createStore()
  // The atoms are the same, but the new store has no value for them yet, so the count is 1 again
  // and its double 2.
  expect(renderHook(useScreen).result.current.doubled).toBe(2)
})
