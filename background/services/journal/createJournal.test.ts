/*
 * Runs the journal against an in-memory store, a mocked chain and a clock that moves only when a
 * test moves it. Each test starts with one payment already sent, then looks repeatedly and counts
 * what reached the chain or the store. Waits inside the journal stay open until the test ends
 * them, so work that is put off happens at a chosen moment.
 */
import { expect, it, vi } from 'vitest'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { createHistoryTx, createTransfer } from '@chains/testing/testRecords'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createJournal } from './createJournal'
import type { PaymentChain } from './PaymentChain'

const key = 'evm--1_0xa'

/** A journal with one payment that the network has. */
async function startJournal(chain: Partial<PaymentChain> = {}) {
  const appStorage = createMemoryKeyValueStorage()
  const { localHistory } = createSimpleDb({ appStorage })
  const isKnown = vi.fn(async () => true)
  const broadcast = vi.fn(async () => undefined)
  let time = Date.now()
  let waits: (() => void)[] = []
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
    // The journal's patience with a first try is such a wait too, so it can't run out before the
    // mocked chain has answered.
    wait: () => new Promise<void>((resolve) => void waits.push(resolve)),
    onEnter: async () => undefined,
    onEnd: () => undefined,
    onLateArrival: () => undefined,
  })
  const pay = async (nonce: number) => {
    const txid = `0x${nonce}`
    const tx = { ...createHistoryTx({ txid, nonce, status: EDecodedTxStatus.Pending }), id: txid }
    // The nonce serves as exclusive claim and as order, so payments with different nonces don't
    // compete.
    const payment = {
      signedTx: { txid, rawTx: txid, encodedTx: {} },
      claims: { exclusive: [`nonce ${nonce}`], order: nonce, spends: {} },
      signedAt: time,
    }
    await journal.pay({ key, tx, payment })
  }
  await pay(0)
  // Spied on only after the first payment, whose own writes are not to be counted.
  const write = vi.spyOn(appStorage, 'multiSet')
  /** As the app's timer does it. */
  const follow = async (duration: { hour?: number; minute?: number }) => {
    // A look every 15 seconds: 8 in two minutes, 240 in an hour.
    for (const end = time + getTimeDurationMs(duration); time < end; time += 15_000) {
      await journal.look({ isRoutine: true })
    }
  }
  const endWaits = () => {
    for (const end of waits) end()
    waits = []
  }
  return { journal, localHistory, isKnown, broadcast, write, follow, pay, endWaits }
}

it('asks now and then about a payment that the network has, and writes nothing that it knew', async () => {
  const { journal, isKnown, broadcast, write, follow } = await startJournal()
  // The rest between questions is a twentieth of the payment's age, at most one minute. That limit
  // is reached after 20 minutes, so from here on it no longer grows.
  await follow({ hour: 48 })
  isKnown.mockClear()
  write.mockClear()
  // Whoever waits for its block hears of it within two minutes, however long it took.
  for (let waited = 0; waited < 600; waited += 2) {
    const { length } = isKnown.mock.calls
    await follow({ minute: 2 })
    expect(isKnown.mock.calls.length).toBeGreaterThan(length)
  }
  // The loop covers 600 minutes, and one question a minute makes about 600.
  expect(isKnown.mock.calls.length).toBeLessThan(620)
  expect(write.mock.calls.length).toBeLessThan(12)
  isKnown.mockClear()
  // Without isRoutine the rest is skipped, and the chain is asked at once.
  await journal.look()
  expect(isKnown).toHaveBeenCalledOnce()

  // Once the network has lost it, it goes out again at each look.
  isKnown.mockResolvedValue(false)
  await follow({ hour: 1 })
  expect(broadcast.mock.calls.length).toBeGreaterThan(100)
})

it('settles a payment before the network tells all that it has moved, and soon asks for that, once', async () => {
  const actions = [createTransfer()]
  const readAgain = vi.fn<PaymentChain['readAgain']>(async (tx) => ({
    ...tx,
    decodedTx: { ...tx.decodedTx, actions },
  }))
  const { journal, localHistory, pay, endWaits } = await startJournal({
    readSettled: async (tx) => ({
      ...tx,
      decodedTx: { ...tx.decodedTx, status: EDecodedTxStatus.Confirmed },
    }),
    readAgain,
  })
  const readActions = async () =>
    (await localHistory.getRows([key])).get(key)?.confirmedTxs.map(({ decodedTx }) => decodedTx.actions)
  // This look settles the payment with the actions it had, which are none, and leaves the second
  // question waiting.
  await journal.look()
  expect(await readActions()).toEqual([[]])
  endWaits()
  // Polled, because look doesn't wait for the completion that it has started.
  await expect.poll(readActions).toEqual([actions])

  await pay(1)
  await journal.look()
  endWaits()
  await expect.poll(readActions).toEqual([actions, actions])
  // The second completion leaves out what was confirmed before that look, so the first payment
  // isn't asked about twice.
  expect(readAgain.mock.calls.map(([{ id }]) => id)).toEqual(['0x0', '0x1'])
})
