/*
 * Checks which of two versions of a sync item survives when both are written under one id. Every
 * row stores the first version, writes the second over it and reads the data back.
 */
import { expect, test, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME as genesis } from '@shared/constants/cloudSync'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'

const createItem = (fields: Partial<DBCloudSyncItem>): DBCloudSyncItem => ({
  id: 'item',
  rawKey: '',
  dataType: EVudadCloudSyncDataType.Wallet,
  isDeleted: false,
  pwdHash: 'one',
  localSceneUpdated: true,
  serverUploaded: false,
  ...fields,
})

// A row holds the title, the stored fields, the update's fields and the data expected to remain. A
// missing time ranks as 0 and the genesis time as -1, so a default loses against a missing time.
// In the last row the password hashes differ, so times aren't compared and 1 replaces 2.
test.each([
  ['an older version', { dataTime: 2 }, { dataTime: 1 }, 'old'],
  ['one of the same time', { dataTime: 2 }, { dataTime: 2 }, 'new'],
  ['one without a time', { dataTime: 2 }, {}, 'old'],
  ['any when the stored one has no time', {}, { dataTime: 1 }, 'new'],
  ['a default, when the stored one has no time', {}, { dataTime: genesis }, 'old'],
  ['one without a time, when the stored one is a default', { dataTime: genesis }, {}, 'new'],
  [
    'an older one, when the stored change is not sealed yet',
    { dataTime: 2, pwdHash: '' },
    { dataTime: 1 },
    'old',
  ],
  ['an older one under another password', { dataTime: 2 }, { dataTime: 1, pwdHash: 'two' }, 'new'],
])('%s', async (_, stored, update, data) => {
  const { localDb } = createTestBackground().backgroundApi
  const fn = vi.fn()
  await localDb.addAndUpdateSyncItems({ items: [createItem({ ...stored, data: 'old' })] })
  await localDb.addAndUpdateSyncItems({ items: [createItem({ ...update, data: 'new' })], fn })
  await localDb.addAndUpdateSyncItems({ items: [], fn })
  // Once along with the item and once for the empty list, where the function still has to run.
  expect(fn).toHaveBeenCalledTimes(2)
  expect((await localDb.getSyncItemSafe({ id: 'item' }))?.data).toBe(data)
})
