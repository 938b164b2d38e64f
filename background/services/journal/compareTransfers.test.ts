/*
 * Checks when two transactions count as the same payment, exactly or within one percent, and when
 * the data of a contract call decides instead. One helper builds a decoded transaction with a
 * single transfer action, and each case compares the default with a variation of it. The helper
 * sets no encoded transaction, so calls play no part until the last two tables add one.
 */
import { expect, it } from 'vitest'
import { buildAssetTransferAction } from '@chains/base/actions/buildAssetTransferAction'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx } from '@shared/types/decodedTx'
import { checkIsAlike, compareTransfers } from './compareTransfers'

const { eth: network, sol } = presetNetworksMap
const owner = '0xA'

/** ETH for something else, at a contract or a deposit address. */
const swap = ({ to = '0xB', token = '', networkId = sol.id, amount = '1', isInternalSwap = true }) => {
  const coin = { tokenIdOnNetwork: '', icon: '', name: '', symbol: 'ETH', isNative: true }
  // For an internal swap the send names no recipient, so the comparison falls back on what the
  // swap brings. The received amount is random: a comparison that took it into account would fail.
  const action = buildAssetTransferAction({
    accountAddress: owner,
    network,
    from: owner,
    to,
    isInternalSwap,
    transfers: [
      { ...coin, from: owner, to: isInternalSwap ? '' : to, amount },
      { ...coin, tokenIdOnNetwork: token, networkId, from: '', to: 'me', amount: String(Math.random()) },
    ],
  })
  const tx = { txid: '', owner, signer: owner, nonce: 0, status: EDecodedTxStatus.Pending, extraInfo: null }
  const decodedTx: DecodedTx = { ...tx, accountId: '', networkId: network.id, actions: [action] }
  return { decodedTx }
}

it.each([
  { what: 'by another provider', other: { to: '0xC' }, isSame: true },
  { what: 'for another token', other: { token: '0xD' }, isSame: false },
  { what: 'to another chain', other: { networkId: network.id }, isSame: false },
])('a swap of the same amount $what is the same: $isSame', ({ other, isSame }) => {
  expect(compareTransfers(swap({}), swap(other))).toBe(isSame)
})

// The limit is one percent: 0.992 is 0.008 away from 1 and passes, 0.98 is 0.02 away and doesn't.
it.each([
  { what: 'a payment in a currency, at another price', amount: '0.992', hasVagueAmount: true, isAlike: true },
  { what: 'a payment of a little less', amount: '0.992', isAlike: false },
  { what: 'a payment in a currency, of less', amount: '0.98', hasVagueAmount: true, isAlike: false },
  { what: 'a payment in a currency to somebody else', to: '0xC', hasVagueAmount: true, isAlike: false },
])('$what is like the first: $isAlike', ({ isAlike, hasVagueAmount, ...other }) => {
  const first = swap({ isInternalSwap: false })
  const { decodedTx } = swap({ isInternalSwap: false, ...other })
  const next = { decodedTx: { ...decodedTx, hasVagueAmount } }
  // The percentage is taken of the first argument's amount, and only one side is marked as vague,
  // so both orders have to agree.
  expect([checkIsAlike(first, next), checkIsAlike(next, first)]).toEqual([isAlike, isAlike])
  expect(compareTransfers(first, next)).toBe(false)
})

it.each([
  { what: 'the same call', isSame: true },
  { what: 'a call with other data', data: '0x02', isSame: false },
  { what: 'a call of another contract', to: '0xC', isSame: false },
])('where only the contract knows what it takes, $what is the same: $isSame', ({ isSame, ...other }) => {
  const call = ({ to = '0xB', data = '0x01' }) => {
    const { decodedTx } = swap({})
    // With no asset transfer there are no payments to list, and the contract and its data decide.
    // The random nonce must not count.
    const actions = [{ type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: owner, to } }]
    return {
      decodedTx: { ...decodedTx, actions, encodedTx: { from: owner, to, data, nonce: Math.random() } },
    }
  }
  expect(checkIsAlike(call({}), call(other))).toBe(isSame)
})

it.each([
  { what: 'the same call', data: '0x01', isSame: true },
  { what: 'another call', data: '0x02', isSame: false },
])('with the same coins, $what can be sent in its place: $isSame', ({ data, isSame }) => {
  const buy = (item: string) => {
    // Not an internal swap, since the call data of such an order is ignored and both purchases
    // would be the same.
    const { decodedTx } = swap({ isInternalSwap: false })
    return { decodedTx: { ...decodedTx, encodedTx: { to: '0xB', data: item } } }
  }
  expect(compareTransfers(buy('0x01'), buy(data))).toBe(isSame)
  expect(checkIsAlike(buy('0x01'), buy(data))).toBe(isSame)
})
