/*
 * Tests both stores together with the reset state they share, over in-memory platform stores.
 * During a reset, writes must be refused while reading and removing still work, because the wipe
 * itself has to remove. Objects in the synchronous store must come back as stored, and unreadable
 * text as nothing.
 */
import { describe, expect, it, vi } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemorySyncStorage } from '@platform/memory/syncStorage'
import { createAppResetState } from './appResetState'
import { buildAppStorageFactory } from './buildAppStorageFactory'
import { createAppSyncStorage } from './createAppSyncStorage'

/**
 * One reset state goes to both stores, so a single `startResetting` closes both. The interval
 * functions are mocks, so no real intervals are touched.
 */
function createStorage() {
  const suspendIntervals = vi.fn<() => void>()
  const resumeIntervals = vi.fn<() => void>()
  const resetState = createAppResetState({ suspendIntervals, resumeIntervals })
  const syncStorage = createAppSyncStorage({ store: createMemorySyncStorage(), resetState })
  const logAppStorageCall = vi.fn<(method: string, key: string) => void>()
  const appStorage = buildAppStorageFactory({
    store: createMemoryKeyValueStorage(),
    syncStorage,
    resetState,
    monitor: { logAppStorageCall },
  })
  return { appStorage, syncStorage, resetState, logAppStorageCall, suspendIntervals, resumeIntervals }
}

describe('a data reset', () => {
  const refusal = 'Cannot perform operation while resetting'

  it('refuses new values in both stores, and can still read and remove', async () => {
    const { appStorage, syncStorage, resetState, logAppStorageCall, ...intervals } = createStorage()
    await appStorage.setItem('old', '1')
    syncStorage.set('old', 1)
    // Forgets the write of 'old', so that the check below sees only calls made during the reset.
    logAppStorageCall.mockClear()

    resetState.startResetting()
    expect(intervals.suspendIntervals).toHaveBeenCalledOnce()
    // At the call itself, not by a promise.
    expect(() => appStorage.setItem('new', '1')).toThrow(refusal)
    expect(() => appStorage.multiSet([['new', '1']])).toThrow(refusal)
    expect(() => syncStorage.set('new', 1)).toThrow(refusal)
    // An array would be refused anyway, with another message; this one shows that the reset is
    // checked before the value.
    expect(() => syncStorage.setObject('new', [])).toThrow(refusal)
    // Must stand before the `getItem` below, which is logged even during a reset.
    expect(logAppStorageCall).not.toHaveBeenCalled()
    expect([await appStorage.getItem('old'), syncStorage.getNumber('old')]).toEqual(['1', 1])
    await appStorage.clear()
    syncStorage.clearAll()

    resetState.endResetting()
    expect(intervals.resumeIntervals).toHaveBeenCalledOnce()
    expect([await appStorage.getAllKeys(), syncStorage.getAllKeys()]).toEqual([[], []])
    await appStorage.setItem('new', '1')
    expect(await appStorage.getItem('new')).toBe('1')
  })
})

describe('objects in the synchronous store', () => {
  it('come back as stored, and broken ones as nothing', () => {
    const { syncStorage } = createStorage()
    syncStorage.setObject('settings', {})
    syncStorage.set('broken', '{')
    syncStorage.set('empty', '')
    // '{' fails to parse and a missing key is read as 'null'; both end as `undefined`, not as an
    // error.
    const read = ['settings', 'broken', 'empty', 'missing'].map(syncStorage.getObject)
    expect(read).toEqual([{}, undefined, undefined, undefined])
  })

  // Both values pass the type `object`, so only the check at run time stops them. Each row is a
  // list of arguments, hence the extra brackets around the empty array.
  it.each([[[]], [new Date()]])('refuses %o', (value) => {
    expect(() => createStorage().syncStorage.setObject('key', value)).toThrow('value must be a plain object')
  })
})
