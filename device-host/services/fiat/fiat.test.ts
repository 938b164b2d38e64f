/*
 * Takes one buy order from creation to payout on a chain whose payOut is a mock, with a real store
 * in a temporary folder. Halfway, the store is stopped and a second one opened on the same folder,
 * so the amount agreed on before must come back from disk.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, vi } from 'vitest'
import { evmChain } from '../../chains/evm/evmChain'
import type { ServedChain } from '../../chains/gatherChains'
import type { RunningChain } from '../../chains/LocalChain'
import { createStore } from '../../store/createStore'
import { createOrders } from './createOrders'

it('holds to the first amount of an order, also after a restart', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'fiat-'))
  const payOut = vi.fn(async () => 'txid')
  const open = async () => ({ bridge: { payOut } }) as unknown as RunningChain
  const chains: ServedChain[] = [{ ...evmChain(), open }]
  const order = { type: 'buy', networkId: 'evm--31337', address: '0xa' } as const
  let store = createStore({ stateDir })
  let orders = createOrders({ chains, openStore: store.open })
  const id = await orders.create(order)

  // 1001 is just above the most that is traded, and the last one has 19 decimals, one more than
  // the coin's 18.
  for (const amount of ['', '0', '-1', '1e3', '0x1', '1001', '1,000,5', `1.${'0'.repeat(18)}1`]) {
    expect(await orders.agree(id, amount), amount).toBeUndefined()
  }
  const agreed = { ...order, amount: '1.5' }
  // Neither call waits for the other: '1,50' came first, is kept as 1.5, and the call with 7 gets
  // that too.
  expect(await Promise.all([orders.agree(id, '1,50'), orders.agree(id, '7')])).toEqual([agreed, agreed])
  await store.stop()

  store = createStore({ stateDir })
  orders = createOrders({ chains, openStore: store.open })
  expect(await orders.agree(id, '7')).toEqual(agreed)
  expect(await orders.payOut(id, agreed)).toBe(true)
  expect(payOut).toHaveBeenCalledWith({ order: id, to: '0xa', amount: 1_500_000_000_000_000_000n })
  expect(await orders.agree('another', '1')).toBeUndefined()
  await store.stop()
  await rm(stateDir, { recursive: true })
})
