/*
 * Checks the state layer from a single write up to an extension's separate processes. `handleOf`
 * puts a value atom behind the same wrapper and handle as a global atom has, so the tests take the
 * path of services. A restart is played by opening a second atom over the same memory storage. The
 * later blocks work on the real atoms and singletons, which outlive a test, and therefore reset or
 * put back what they change.
 */
import { describe, expect, it, vi } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { appSingletons } from '@shared/singletons/appSingletons'
import { appResetState } from '@shared/storage/appResetState'
import * as atoms from './atoms'
import { createPersistedValueAtom } from './createPersistedValueAtom'
import { createValueAtom } from './createValueAtom'
import { getGlobalAtomStates } from './globalAtoms'
import { globalJotaiStorageReadyHandler } from './globalJotaiStorageReadyHandler'
import { JotaiBgSync } from './jotaiBgSync'
import { JotaiCrossAtom } from './JotaiCrossAtom'
import { jotaiDefaultStore } from './jotaiDefaultStore'
import { jotaiInit } from './jotaiInit'
import { JOTAI_RESET } from './JOTAI_RESET'
import type { ValueAtom } from './ValueAtom'
import { wrapAtomPro } from './wrapAtomPro'

const handleOf = <Value>(valueAtom: ValueAtom<Value>) => {
  // Wrapped once, outside the arrow function, so that `atom()` gives the same object at each call.
  const atom = wrapAtomPro('test', valueAtom)
  return new JotaiCrossAtom('test', () => atom)
}

describe('writes', () => {
  it('take values, promises, updaters and the reset marker', async () => {
    const price = handleOf(createValueAtom(10))
    await price.set(5)
    // Both start together, yet the second must build on the first: (5 + 1) * 2 is 12. Had both
    // begun from 5, the end would be 6 or 10.
    await Promise.all([price.set((old) => old + 1), price.set((old) => old * 2)])
    expect(await price.get()).toBe(12)
    await price.set(Promise.resolve(7))
    expect(await price.get()).toBe(7)
    await price.set(JOTAI_RESET)
    expect(await price.get()).toBe(10)
  })

  it('happen only for something new, and never for a promise of the state store', async () => {
    const atom = handleOf(createValueAtom<object>({ a: 1 }))
    const onChange = vi.fn<() => void>()
    const stop = jotaiDefaultStore.sub(atom.atom(), onChange)
    // The updater gives back the very object it got, which counts as no change.
    await atom.set((old) => old)
    expect(onChange).not.toHaveBeenCalled()
    // Equal in content but another object, so listeners are told: the comparison is by identity,
    // not by depth.
    await atom.set({ a: 1 })
    expect(onChange).toHaveBeenCalledOnce()
    // Has the three filled fields that `ensureNotPromise` looks for. The refused write must leave
    // the value before it in place.
    await expect(atom.set({ orig: 1, value: 1, status: 1 })).rejects.toThrow('should not be a promise')
    expect(await atom.get()).toEqual({ a: 1 })
    stop()
  })
})

describe('a stored value', () => {
  const initialValue = { theme: 'system', size: 1, nested: { on: false, added: true } }
  // Each call makes a new atom that loads from the storage, as a start of the app does.
  const open = (storage = createMemoryKeyValueStorage()) =>
    handleOf(createPersistedValueAtom({ name: 'test', initialValue, storage }))

  it('survives a restart, and fields of a later version get their default', async () => {
    const storage = createMemoryKeyValueStorage()
    // `size` and `nested.added` are left out, as if an earlier version had written this.
    await storage.setItem('g_states_v5:test', JSON.stringify({ theme: 'dark', nested: { on: true } }))
    const first = open(storage)
    // The write settles once it is stored, so the second atom can be opened right after it.
    await first.set((old) => ({ ...old, size: 2 }))
    expect(await open(storage).get()).toEqual({ theme: 'dark', size: 2, nested: { on: true, added: true } })
  })

  // The first text can't be parsed and the second is a list where an object belongs, so the whole
  // default is used. In the third only `theme` and `size` fall back, while `nested.on` keeps its
  // stored value.
  it.each([
    ['{', initialValue],
    ['[]', initialValue],
    ['{"theme":5,"size":null,"nested":{"on":true}}', { ...initialValue, nested: { on: true, added: true } }],
  ])('that is broken gives way to the default: %s', async (text, expected) => {
    const storage = createMemoryKeyValueStorage()
    await storage.setItem('g_states_v5:test', text)
    expect(await open(storage).get()).toEqual(expected)
  })

  it('that can not be read is neither shown as empty nor written over', async () => {
    const storage = createMemoryKeyValueStorage()
    // Must come before the spread below, which carries the spy into the copy; set later, it would
    // see no call.
    const setItem = vi.spyOn(storage, 'setItem')
    const atom = open({ ...storage, getItem: () => Promise.reject(new Error('disk')) })
    await expect(atom.get()).rejects.toThrow('disk')
    // Goes through the store, not the handle, as a screen's hook does. If this write went through,
    // defaults would replace data that is still on the disk.
    await expect(jotaiDefaultStore.set(atom.atom(), initialValue)).rejects.toThrow('disk')
    expect(setItem).not.toHaveBeenCalled()
  })

  it('is left alone by writes during a reset', async () => {
    const storage = createMemoryKeyValueStorage()
    const atom = open(storage)
    // The flag is shared by all persisted atoms and has to be ended again, or later writes in this
    // file would not be stored.
    appResetState.startResetting()
    await atom.set((old) => ({ ...old, size: 9 }))
    appResetState.endResetting()
    // The new size was held in memory only, and loading wrote nothing either, since there was
    // nothing to complete.
    expect(await storage.getAllKeys()).toEqual([])
  })

  it('is completed once by what must stay, and anew after a reset', async () => {
    const storage = createMemoryKeyValueStorage()
    // Returns the same object when there is an id. Loading compares by identity and writes only
    // what `complete` has changed.
    const complete = (value: { id: string }) => (value.id ? value : { id: crypto.randomUUID() })
    const start = () =>
      handleOf(createPersistedValueAtom({ name: 'test', initialValue: { id: '' }, complete, storage }))
    const { id } = await start().get()
    expect(id).not.toBe('')
    const again = start()
    // The second start finds the id of the first, which shows that it was stored during loading.
    expect(await again.get()).toEqual({ id })
    // The reset brings the initial value back, and `complete` gives it a new id. The last start
    // shows that this one was stored, too.
    await again.set(JOTAI_RESET)
    expect((await again.get()).id).toHaveLength(id.length)
    expect(await start().get()).toEqual(await again.get())
  })
})

describe('the global atoms', () => {
  it('are exported under their names, and loaded before screens are shown', async () => {
    const handles = Object.entries<unknown>(atoms).filter(([, value]) => value instanceof JotaiCrossAtom)
    // Keeps the handles with a name, the same choice as `globalAtoms` makes, so that the two can
    // be compared below.
    const named = handles.flatMap(([key, handle]) =>
      handle instanceof JotaiCrossAtom && handle.name ? [[key, handle.name]] : [],
    )
    // Compares the differing pairs with an empty list, so a failure prints the names that are
    // wrong.
    expect(named.filter(([key, name]) => key !== name)).toEqual([])

    await jotaiInit()
    // `jotaiInit` doesn't reject when loading fails, so this value is what tells success from
    // failure.
    expect(await globalJotaiStorageReadyHandler.ready).toBe(true)
    const { states } = await getGlobalAtomStates()
    expect(Object.keys(states).toSorted()).toEqual(named.map(([key]) => key).toSorted())
  })

  it('derive from each other', async () => {
    // Written through one atom and read through others: the 4 leaves a price of 2, and the
    // read-only atom then gives 4.
    await atoms.demoReadWriteAtom.set(4)
    expect(await atoms.demoPriceAtom.get()).toBe(2)
    expect(await atoms.demoReadOnlyAtom.get()).toBe(4)
    await atoms.demoWriteOnlyAtom.set({ discount: 0.5 })
    expect(await atoms.demoPriceAtom.get()).toBe(1.5)
    // Puts the shared price back, and the read-write atom must follow without being written
    // itself.
    await atoms.demoPriceAtom.set(JOTAI_RESET)
    expect(await atoms.demoReadWriteAtom.get()).toBe('5')
  })

  it('lock the app as soon as there is a password', async () => {
    // Test files share the atoms.
    await atoms.passwordAtom.set(JOTAI_RESET)
    await atoms.passwordPersistAtom.set(JOTAI_RESET)
    expect(await atoms.appIsLockedAtom.get()).toBe(false)
    // Only the flag changes and nothing asks for a lock, so the locked state must come from the
    // stored flag together with the reset `passwordAtom`.
    await atoms.passwordPersistAtom.set((old) => ({ ...old, isPasswordSet: true }))
    expect(await atoms.appIsLockedAtom.get()).toBe(true)
    await atoms.passwordPersistAtom.set(JOTAI_RESET)
  })
})

describe('screens in a process of their own', () => {
  it('leave writes to the background, which tells them of each', async () => {
    // Kept to be put back at the end, as the test exchanges the instance several times.
    const known = appSingletons.$jotaiBgSync
    const ui = { isExtensionUi: true, isExtensionBackground: false }
    const background = { isExtensionUi: false, isExtensionBackground: true }
    const requestToAllUi = vi.fn<(message: { params: object }) => void>()
    const door = { getAtomStates: async () => ({ states: {} }), bridgeExtBg: { requestToAllUi } }

    // Two value atoms in one store stand for two processes. They share the name, since messages
    // between processes refer to an atom by it.
    const master = wrapAtomPro('price', createValueAtom<unknown>(1), background)
    const copy = wrapAtomPro('price', createValueAtom<unknown>(1), ui)
    const setAtomValue = async (_name: string, value: unknown) => {
      // Plays the step into the background's process: from here on the slot holds an instance in
      // that role, so the master's write is broadcast.
      appSingletons.$jotaiBgSync = new JotaiBgSync({ env: background })
      appSingletons.$jotaiBgSync.setBackgroundApi({ ...door, setAtomValue })
      await jotaiDefaultStore.set(master, value)
    }
    appSingletons.$jotaiBgSync = new JotaiBgSync({ env: ui })
    appSingletons.$jotaiBgSync.setBackgroundApi({ ...door, setAtomValue })

    await jotaiDefaultStore.set(copy, 2)
    // The screen's own write changed only the master. The copy stays at 1 until the broadcast
    // arrives.
    expect([jotaiDefaultStore.get(master), jotaiDefaultStore.get(copy)]).toEqual([2, 1])
    const broadcast = requestToAllUi.mock.calls[0]?.[0].params
    // The whole record is set, and the copy takes its payload, 2, as the value instead of sending
    // it back.
    await jotaiDefaultStore.set(copy, broadcast)
    expect(jotaiDefaultStore.get(copy)).toBe(2)
    // A record about another atom is a value like any other, and goes to the background.
    const other = { $$isForceSetAtomWithoutProxy: true, name: 'other', payload: 3 }
    // With no instance in the slot the write has nowhere to go. A copy that trusted the mark
    // without comparing names would now show 3.
    appSingletons.$jotaiBgSync = undefined
    await jotaiDefaultStore.set(copy, other)
    expect(jotaiDefaultStore.get(copy)).toBe(2)
    appSingletons.$jotaiBgSync = known
  })
})
