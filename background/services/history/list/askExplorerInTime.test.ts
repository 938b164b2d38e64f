/*
 * Plays explorers of different speed against the three seconds that a list waits, on fake time.
 * The calls share one key, so each look builds on what earlier ones left behind.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { createHistoryTx } from '@chains/testing/testRecords'
import { askExplorerInTime } from './askExplorerInTime'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('never waits long for an explorer, and has the lists look again once a late one has answered', async () => {
  const looks = vi.fn()
  appEventBus.on(EAppEventBusNames.RefreshHistoryList, looks)
  const ask = vi.fn(async (seconds: number) => {
    await wait(seconds * 1000)
    // Numbered by the calls made so far, so the id tells which question was answered.
    return { txs: [createHistoryTx({ txid: `0x${ask.mock.calls.length}` })], addressMap: {}, hasMore: false }
  })
  const look = async (seconds: number) => {
    const answer = askExplorerInTime({ key: 'one', networkId: 'evm--1', ask: () => ask(seconds) })
    // Exactly the patience of the list: answers after 4 or 16 seconds come too late, one after 1
    // second in time.
    await vi.advanceTimersByTimeAsync(3000)
    const { txs, untoldNetworkIds = [] } = await answer
    return [...txs.map(({ decodedTx }) => decodedTx.txid), ...untoldNetworkIds]
  }
  // It is asked once, however often the list looks meanwhile.
  expect([await look(16), await look(16)]).toEqual([['evm--1'], ['evm--1']])
  await vi.advanceTimersByTimeAsync(12_000)
  expect([ask.mock.calls.length, looks.mock.calls.length]).toEqual([1, 1])

  // One that is only slow lacks nothing, and makes no list look for ever.
  expect(await look(4)).toEqual(['0x1'])
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await look(4)).toEqual(['0x2'])
  await vi.advanceTimersByTimeAsync(15_000)
  // The third answer was never shown, as the fourth came in time.
  expect(await look(1)).toEqual(['0x4'])
  expect(looks).toHaveBeenCalledTimes(1)

  await vi.advanceTimersByTimeAsync(61_000)
  // More than a minute old, the last answer is still shown, but its network is now named as
  // missing.
  expect(await look(16)).toEqual(['0x4', 'evm--1'])
  // Lets the last question end, so that nothing stays running under the key.
  await vi.advanceTimersByTimeAsync(16_000)
  appEventBus.off(EAppEventBusNames.RefreshHistoryList, looks)
})
