/*
 * Puts a table of books and synced changes through mergeSyncedRecipients and compares the
 * resulting names and addresses, order included. A row holds a title, the book that is here, the
 * change, and the expected pairs. The last two rows swap the same two people between book and
 * change: the numbers must come out alike on both devices.
 */
import { expect, it } from 'vitest'
import { mergeSyncedRecipients } from './mergeSyncedRecipients'

const networkId = 'evm--1'
const ann = { name: 'Ann', address: '0xA1', networkId, createdAt: 1 }
const otherAnn = { name: 'ann', address: '0xB2', networkId, createdAt: 2 }
const sola = { name: 'Sola', address: 'FriendOfMine', networkId: 'sol--101', createdAt: 1 }
const wrongSola = { ...sola, address: 'friendofmine' }
const bobInHerPlace = { ...ann, name: 'Bob', address: '0xC3', addressChangedAt: 2 }
/**
 * Has Ann's address under another kind of network, so its key differs from hers: saving it is
 * skipped, and removing it leaves her entry.
 */
const shared = { name: 'Shared', address: '0xA1', networkId: 'sui--mainnet' }

// "Ann 2" has the same `createdAt` as "Ann", so the name isn't shared: `updatedAt` 3 goes before 1
// and keeps it, and numbering begins at 2. With `createdAt` 1 and 2 it is shared, and begins at 1.
it.each([
  ['a new one', [], { saved: [ann], removed: [] }, [['Ann', '0xA1']]],
  ['a new name', [ann], { saved: [{ ...ann, name: 'Anna' }], removed: [] }, [['Anna', '0xA1']]],
  ['a new address', [ann], { saved: [{ ...ann, address: '0xC3' }], removed: [ann] }, [['Ann', '0xC3']]],
  [
    'a former address that another phone has changed',
    [{ ...ann, address: '0xC3', updatedAt: 3 }],
    { saved: [{ ...ann, updatedAt: 1 }], removed: [] },
    [
      ['Ann', '0xC3'],
      ['Ann 2', '0xA1'],
    ],
  ],
  [
    'somebody who was written over here, and renamed there',
    [bobInHerPlace],
    { saved: [{ ...ann, name: 'Anna' }], removed: [] },
    [
      ['Bob', '0xC3'],
      ['Anna', '0xA1'],
    ],
  ],
  ['an address of two chains', [ann], { saved: [shared], removed: [shared] }, [['Ann', '0xA1']]],
  [
    'a wrong address in place of the right one',
    [sola],
    { saved: [wrongSola], removed: [{ ...sola, address: 'FRIENDOFMINE' }] },
    [
      ['Sola', 'FriendOfMine'],
      ['Sola 2', 'friendofmine'],
    ],
  ],
  [
    'one name for two people',
    [ann],
    { saved: [otherAnn], removed: [] },
    [
      ['Ann 1', '0xA1'],
      ['ann 2', '0xB2'],
    ],
  ],
  [
    'the same on the other phone',
    [otherAnn],
    { saved: [ann], removed: [] },
    [
      ['ann 2', '0xB2'],
      ['Ann 1', '0xA1'],
    ],
  ],
])('%s', (_, known, change, expected) => {
  const items = known.map((item, index) => ({ ...item, id: `known-${index}` }))
  const merged = mergeSyncedRecipients({ ...change, items })
  expect(merged.map(({ name, address }) => [name, address])).toEqual(expected)
  expect(new Set(merged.map(({ id }) => id)).size).toBe(merged.length)
})
