/*
 * Checks with stub vaults that a node's word alone doesn't end a payment: its age and any end it
 * names must agree with the device's clock. The chain settings come from the registry, so a
 * changed shortest life shows up here.
 */
import { expect, it } from 'vitest'
import { getVaultSettings } from '@chains/registry'
import { createHistoryTx } from '@chains/testing/testRecords'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { findObstacle } from './findObstacle'

it.each([
  ['ton--mainnet', { minute: 5 }],
  ['cfx--1029', { hour: 10 }],
  ['bfc--mainnet', { hour: 20 }],
  ['neo--860833102', { minute: 5 }],
])('takes no payment on %s for run out by a node’s clock alone', async (networkId, life) => {
  const obstacle = { hasRunOut: true, isCertain: true }
  const vault = {
    findObstacle: async () => obstacle,
    getVaultSettings: () => getVaultSettings({ networkId }),
  }
  const ask = (ageMs: number) =>
    findObstacle({ vault, tx: createHistoryTx({ createdAt: Date.now() - ageMs }) })
  const lifeMs = getTimeDurationMs(life)
  // With a life of five minutes, 270 seconds is too young and 330 seconds lets the obstacle
  // through.
  expect([await ask(lifeMs * 0.9), await ask(lifeMs * 1.1)]).toEqual([undefined, obstacle])
})

it('holds the end that a payment names against the phone’s clock', async () => {
  const ask = async (endedAt: number) => {
    const vault = {
      findObstacle: async () => ({ hasRunOut: true, endedAt }),
      getVaultSettings: () => getVaultSettings({ networkId: 'tron--0x2b6653dc' }),
    }
    // Two minutes have to reach this chain's shortest life, or the second answer would be
    // undefined too.
    return findObstacle({ vault, tx: createHistoryTx({ createdAt: Date.now() - 120_000 }) })
  }
  expect(await ask(Date.now() + 3_600_000)).toBeUndefined()
  expect(await ask(Date.now() - 1)).toMatchObject({ hasRunOut: true })
})
