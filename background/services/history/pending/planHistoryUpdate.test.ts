/*
 * Checks how planHistoryUpdate sorts one pending payment into settled, replaced or waiting, given
 * what the server's list or the account's own confirmed transactions tell. Every case starts from
 * the same pending transaction with nonce 7, and results are compared by id.
 */
import { expect, it } from 'vitest'
import { createHistoryTx } from '@chains/testing/testRecords'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import { planHistoryUpdate } from './planHistoryUpdate'

const { Pending, Confirmed, Failed } = EDecodedTxStatus
const account = { networkId: 'evm--1', accountAddress: '0xA' }

/**
 * The signer is in lower case while the account address isn't, so the cases of replacement also
 * prove that the comparison ignores case.
 */
const tx = (id: string, fields: Partial<DecodedTx> = {}): AccountHistoryTx => ({
  ...createHistoryTx({ txid: id, signer: '0xa', nonce: 7, ...fields }),
  id,
})
const sent = tx('sent', { status: Pending })

const plan = (news: Partial<Parameters<typeof planHistoryUpdate>[0]>) => {
  // The payment is pending unless a case says otherwise, since the given news is spread over these
  // defaults.
  const nothing = { onChainHistoryTxs: [], confirmedTxs: [], pendingTxs: [sent], pendingTxsToModify: [] }
  const plans = planHistoryUpdate({ ...account, ...nothing, isNonceRequired: true, ...news })
  return {
    ...plans,
    ids: [plans.settledTxs, plans.replacedTxs, plans.waitingTxs].map((txs) => txs.map(({ id }) => id)),
  }
}

/**
 * Each triple holds the ids in the order settled, replaced, waiting.
 */
const settled = [['sent'], [], []]
const replaced = [[], ['sent'], []]
const waiting = [[], [], ['sent']]

it.each([
  { name: 'itself, settled', known: tx('sent'), expected: settled },
  { name: 'itself, still pending', known: sent, expected: waiting },
  { name: 'another one with its nonce', known: tx('other'), expected: replaced },
  {
    name: 'another one with its nonce that failed',
    known: tx('other', { status: Failed }),
    expected: replaced,
  },
  { name: 'another one, pending', known: tx('other', { status: Pending }), expected: waiting },
  { name: "somebody else's with their nonce", known: tx('other', { signer: '0xb' }), expected: waiting },
  { name: 'the next one', known: tx('other', { nonce: 8 }), expected: waiting },
])('knows what the list tells of a pending payment by $name', ({ known, expected }) => {
  // The other transaction itself never shows up among the ids: it only uses up the nonce, as
  // settledTxs holds just those passed in as confirmed or pending.
  expect(plan({ onChainHistoryTxs: [known] }).ids).toEqual(expected)
})

it('ends the replaced one with the one sent in its place, without any list', () => {
  // It has the default nonce 7, too, so its being settled is enough to end the payment that waits
  // with 7.
  const successor = tx('successor', { status: Confirmed })
  expect(plan({ confirmedTxs: [successor] }).ids).toEqual([['successor'], ['sent'], []])
})
