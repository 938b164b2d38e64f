/*
 * Runs the demo methods in order on one database and checks at the end what is left.
 */
import { expect, test } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'

test('developers see a write come, and a failed one go', async () => {
  const { localDb } = createTestBackground().backgroundApi
  const { walletName } = await localDb.demoDbUpdateUUID()
  expect((await localDb.getWallet({ walletId: 'watching' })).name).toBe(walletName)
  await localDb.demoDbUpdateUUIDFixed()
  const record = await localDb.demoAddRecord1()
  await expect(localDb.demoTestTransactionAutoCommit()).rejects.toThrow('test error')
  // Had the failed write stayed, backupUUID would be '1111: ' with a time behind it.
  expect(await localDb.demoGetDbContext()).toMatchObject({ backupUUID: '1111', credentials: [record] })
})
