/*
 * Runs findObstacle through a real ClientXrp whose proxy requests are answered from a fixed
 * result, so the reading of the node's history is tested along with the verdict. Each case changes
 * only the part of the answer that matters to it. The payment's last ledger is 1050, and the
 * default answer covers 980 to 1050, just the range that findObstacle asks for.
 */
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createVaultBackground } from '../../testing/testVault'
import { ClientXrp } from '../client/ClientXrp'
import type { XrpEncodedTx } from '../transactions/encodedTx'
import { findObstacle } from './findObstacle'

const payment: XrpEncodedTx = {
  TransactionType: 'Payment',
  Account: 'rOwn',
  Destination: 'rFriend',
  Amount: '5',
  Fee: '12',
  Sequence: 3,
  LastLedgerSequence: 1050,
}
const { Amount: DeliverMax, ...sameFields } = payment
/**
 * A node may answer in either of two shapes: here `tx_json` with the hash beside it and the amount
 * as DeliverMax, below `tx` with the hash inside and Amount.
 */
const same = { hash: 'B', ledger_index: 1001, tx_json: { ...sameFields, DeliverMax } }
const other = { tx: { ...payment, Destination: 'rOther', hash: 'C', ledger_index: 1002 } }
/**
 * It has number 3 too, but of another account, so it must not count as the one that took the
 * payment's place.
 */
const received = { tx: { ...payment, Account: 'rFriend', hash: 'D', ledger_index: 1003 } }

/** What one node answers about the account's transactions since the signature. */
const find = (answer: Record<string, unknown>, txid = 'A') => {
  const known = createVaultBackground()
  // The case's own fields come last, so that they replace these defaults.
  const result = { ledger_index_min: 980, ledger_index_max: 1050, transactions: [], ...answer }
  const backgroundApi = {
    ...known,
    serviceCustomRpc: { ...known.serviceCustomRpc, getCustomRpcForNetwork: async () => undefined },
    serviceAccountProfile: { ...known.serviceAccountProfile, sendProxyRequest: async () => [{ result }] },
  }
  const client = new ClientXrp({ networkId: presetNetworksMap.xrp.id, backgroundApi })
  return findObstacle({ client, txid, payment })
}

// 1049 is one ledger short of 1050, so the payment could still get in. A `marker` means that the
// list goes on, so a missing payment proves nothing yet.
it.each([
  ['may still get in', { ledger_index_max: 1049 }, undefined],
  ['has run out', { transactions: [received] }, { hasRunOut: true, isCertain: true }],
  ['may be among those that weren’t told', { transactions: [received], marker: {} }, undefined],
  ['was done by another device', { transactions: [same] }, { by: { txid: 'B', isSamePayment: true } }],
  ['was overtaken', { transactions: [received, other] }, { by: { txid: 'C', isSamePayment: false } }],
])('a payment that %s', async (_case, answer, obstacle) => {
  expect(await find(answer)).toEqual(obstacle)
})

it('sees no obstacle in the payment itself, and trusts no node that has forgotten the time', async () => {
  expect(await find({ transactions: [same] }, 'B')).toBeUndefined()
  // The search begins at 1050 − 50 − 20 = 980. A node that remembers only from 1020 on could have
  // missed the payment, so the call fails instead of saying that it has run out.
  await expect(find({ ledger_index_min: 1020 })).rejects.toThrow('no readable answer')
})
