/*
 * Tests the numbering of signature records through a test background: a counter for each kind,
 * overlapping calls, and ids that go on after a clear.
 */
import { expect, test } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'

test('records of each kind are numbered from 1, also when they come at once', async () => {
  const { localDb } = createTestBackground().backgroundApi
  const request = { networkId: 'evm--1', address: '0xab', title: 'site' }
  // None of the calls waits for the one before, so the two messages compete for the same counter,
  // while the transaction and the site must not move it.
  await Promise.all([
    localDb.addSignedMessage({ ...request, message: 'a', contentType: 'text' }),
    localDb.addSignedMessage({ ...request, message: 'b', contentType: 'text' }),
    localDb.addSignedTransaction({ ...request, hash: '0x1', data: { to: '0xcd' } }),
    localDb.addConnectedSite({ url: 'site', networkIds: ['evm--1'], addresses: ['0xab'] }),
  ])
  const { records: messages } = await localDb.getAllRecords({ name: 'SignedMessage' })
  expect(messages.map(({ id, message }) => [id, message])).toEqual([
    ['1', 'a'],
    ['2', 'b'],
  ])
  const { records: transactions } = await localDb.getAllRecords({ name: 'SignedTransaction' })
  expect(transactions).toMatchObject([{ id: '1', dataStringify: '{"to":"0xcd"}' }])
  // Empties the store but not the counter: the next message must get 3, not 1.
  await localDb.removeAllSignedMessage()
  await localDb.addSignedMessage({ ...request, message: 'c', contentType: 'text' })
  expect((await localDb.getAllRecords({ name: 'SignedMessage' })).records).toMatchObject([{ id: '3' }])
})
