/*
 * Checks row storage through a small entity of notes, kept in memory. It covers the move from one
 * stored text to separate rows, stops between writes, and changes that run at the same time.
 * Opening a new entity on the same storage stands for a restart of the app.
 */
import { expect, it, vi } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { simpleDbEntityNames } from './entityNames'
import { SimpleDbRowsEntity } from './SimpleDbRowsEntity'

type Note = { text: string; isOpen?: boolean }

class Notes extends SimpleDbRowsEntity<Note> {
  readonly entityName = simpleDbEntityNames.localTokens

  /**
   * Gets the old value, which held all notes in one object, and returns the rows by key.
   */
  protected override splitStoredValue({ notes = {} }: { notes?: Record<string, Note> }) {
    return notes
  }

  protected override isMarked({ isOpen }: Note) {
    return isOpen === true
  }
}

const a = { text: 'A', isOpen: true }
const b = { text: 'B' }

async function setUp({ notes }: { notes?: Record<string, Note> } = {}) {
  const appStorage = createMemoryKeyValueStorage()
  const open = () => new Notes({ appStorage })
  // Written under the entity's own key, where the old single text was kept.
  if (notes) await appStorage.setItem(open().entityKey, JSON.stringify({ notes }))
  return { appStorage, open }
}

const readAll = async (notes: Notes) => ({
  rows: Object.fromEntries(await notes.getAllRows()),
  marked: [...(await notes.getMarkedRows()).keys()],
})

it('takes apart what an earlier version kept in one text, once and before anything else', async () => {
  const { appStorage, open } = await setUp({ notes: { a, b } })
  const notes = open()
  // Started together on storage that isn't split yet: the change to a must already find the old
  // row, and c must not be lost to the split.
  await Promise.all([
    notes.changeRow('a', (row) => row && { ...row, text: `${row.text}!` }),
    notes.changeRow('c', () => b),
    notes.getRow('b'),
  ])
  const split = { rows: { a: { ...a, text: 'A!' }, b, c: b }, marked: ['a'] }
  expect(await readAll(notes)).toEqual(split)
  expect(await readAll(open())).toEqual(split)

  // Now the old text and the rows exist side by side, and clearing has to remove both.
  await appStorage.setItem(notes.entityKey, JSON.stringify({ notes: { a } }))
  await open().clearRawData()
  expect(await appStorage.getAllKeys()).toEqual([])
})

it('loses no row and no mark wherever the app is stopped', async () => {
  const change = async (notes: Notes) => {
    // Swaps the marks: a is closed and b is opened, so rows and marks have to change together.
    await notes.changeRows(['a', 'b'], (row) => row && { text: row.text, isOpen: !row.isOpen })
    await notes.removeRows(['b'])
  }
  const states = []
  for (let writesLeft = 0; writesLeft <= 4; writesLeft += 1) {
    const { appStorage, open } = await setUp({ notes: { a, b } })
    let left = writesLeft
    const stoppable =
      <Args extends unknown[]>(write: (...args: Args) => Promise<void>) =>
      async (...args: Args) => {
        // Fails before the write reaches the storage, so a stopped write leaves nothing of itself.
        if (left === 0) throw new Error('Stopped')
        left -= 1
        await write(...args)
      }
    const stopped = new Notes({
      appStorage: {
        ...appStorage,
        setItem: stoppable(appStorage.setItem),
        multiSet: stoppable(appStorage.multiSet),
        multiRemove: stoppable(appStorage.multiRemove),
      },
    })
    await change(stopped).catch(() => undefined)
    states.push(await readAll(open()))
  }
  const closedA = { text: 'A', isOpen: false }
  const before = { rows: { a, b }, marked: ['a'] }
  const after = { rows: { a: closedA }, marked: [] }
  // With up to one write the old rows are still whole. With two, the swap is stored but b isn't
  // removed yet; from three on, everything is done.
  expect(states).toEqual([
    before,
    before,
    { rows: { a: closedA, b: { text: 'B', isOpen: true } }, marked: ['b'] },
    after,
    after,
  ])
})

it('changes step by step, all rows or none, and touches no others', async () => {
  const { appStorage, open } = await setUp({ notes: { a, b } })
  const notes = open()
  const add = (text: string) => notes.changeRow('b', (row) => ({ text: (row?.text ?? '') + text }))
  await Promise.all(['1', '2', '3'].map(add))
  expect(await notes.getRow('b')).toEqual({ text: 'B123' })

  const write = vi.spyOn(appStorage, 'multiSet')
  // The new value for a is already computed when b fails, and it must not be stored.
  const failing = notes.changeRows(['a', 'b'], (_, key) => {
    if (key === 'b') throw new Error('No')
    return b
  })
  await expect(failing).rejects.toThrow('No')
  // Returning the same row, or undefined, counts as no change, so nothing is written.
  await notes.changeRows(['a', 'b'], (row, key) => (key === 'a' ? row : undefined))
  expect(write).not.toHaveBeenCalled()
  await add('4')
  // One call with one key: row a isn't written again, and neither are the marks, since b has none
  // before or after.
  expect(write.mock.calls).toEqual([[[[`${notes.entityKey}:b`, '{"text":"B1234"}']]]])
})
