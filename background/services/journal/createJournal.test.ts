import { expect, it, vi } from 'vitest'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { createHistoryTx, createTransfer } from '@chains/testing/testRecords'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createJournal } from './createJournal'
import type { PaymentChain } from './PaymentChain'

const key = 'evm--1_0xa'
const txid = '0x1'

/** A journal with one payment that the network has. */
async function startJournal(chain: Partial<PaymentChain> = {}) {
  const appStorage = createMemoryKeyValueStorage()
  const { localHistory } = createSimpleDb({ appStorage })
  const isKnown = vi.fn(async () => true)
  const broadcast = vi.fn(async () => undefined)
  let time = Date.now()
  const journal = createJournal({
    store: {
      getRows: (keys) => localHistory.getRows(keys),
      getFollowedRows: () => localHistory.getMarkedRows(),
      changeRow: (id, change) => localHistory.changeRow(id, change),
    },
    chainOf: async () => ({
      broadcast,
      isKnown,
      readRefusal: () => undefined,
      readSettled: async () => undefined,
      readAgain: async () => undefined,
      findObstacle: async () => undefined,
      listClaims: async () => [],
      findAccelerated: async () => [],
      ...chain,
    }),
    now: () => time,
    wait: () => new Promise(() => undefined),
    onEnter: async () => undefined,
    onEnd: () => undefined,
    onLateArrival: () => undefined,
  })
  const tx = { ...createHistoryTx({ txid, nonce: 0, status: EDecodedTxStatus.Pending }), id: txid }
  const payment = {
    signedTx: { txid, rawTx: txid, encodedTx: {} },
    claims: { exclusive: ['nonce 0'], order: 0, spends: {} },
    signedAt: time,
  }
  await journal.pay({ key, tx, payment })
  const write = vi.spyOn(appStorage, 'multiSet')
  /** As the app's timer does it. */
  const follow = async (duration: { hour?: number; minute?: number }) => {
    for (const end = time + getTimeDurationMs(duration); time < end; time += 15_000) {
      await journal.look({ isRoutine: true })
    }
  }
  return { journal, localHistory, isKnown, broadcast, write, follow }
}

it('asks now and then about a payment that the network has, and writes nothing that it knew', async () => {
  const { journal, isKnown, broadcast, write, follow } = await startJournal()
  await follow({ hour: 48 })
  isKnown.mockClear()
  write.mockClear()
  // Whoever waits for its block hears of it within two minutes, however long it took.
  for (let waited = 0; waited < 600; waited += 2) {
    const { length } = isKnown.mock.calls
    await follow({ minute: 2 })
    expect(isKnown.mock.calls.length).toBeGreaterThan(length)
  }
  expect(isKnown.mock.calls.length).toBeLessThan(620)
  expect(write.mock.calls.length).toBeLessThan(12)
  isKnown.mockClear()
  await journal.look()
  expect(isKnown).toHaveBeenCalledOnce()

  // Once the network has lost it, it goes out again at each look.
  isKnown.mockResolvedValue(false)
  await follow({ hour: 1 })
  expect(broadcast.mock.calls.length).toBeGreaterThan(100)
})

it('settles a payment before the network tells all that it has moved, and adds that later', async () => {
  const actions = [createTransfer()]
  const { journal, localHistory } = await startJournal({
    readSettled: async (tx) => ({
      ...tx,
      decodedTx: { ...tx.decodedTx, status: EDecodedTxStatus.Confirmed },
    }),
    readAgain: async (tx) => ({ ...tx, decodedTx: { ...tx.decodedTx, actions } }),
  })
  const readActions = async () =>
    (await localHistory.getRows([key])).get(key)?.confirmedTxs.map(({ decodedTx }) => decodedTx.actions)
  await journal.look()
  expect(await readActions()).toEqual([[]])
  await journal.findUndone({ key, toldTxs: [] })
  expect(await readActions()).toEqual([actions])
})
