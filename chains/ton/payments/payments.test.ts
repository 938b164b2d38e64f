/*
 * Runs the payment helpers without a network: a stubbed client for `findObstacle`, plain error
 * texts for `readNodeRefusal` and a fixed clock for `pickEnd`. The rival's messages are described
 * from the same transfer that is under test, so the two count as the same payment unless a case
 * overrides them.
 */
import { expect, it } from 'vitest'
import { KelvraServerApiError } from '@shared/errors'
import { describeMessages } from '../client/readWalletPayment'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { pickEnd } from '../transactions/pickEnd'
import { createWalletTransferV4 } from '../transactions/walletTransfer'
import { findObstacle } from './findObstacle'
import { readNodeRefusal } from './readNodeRefusal'

const address = 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz'
const build = (sequenceNo: number) => ({
  from: address,
  messages: [{ address, amount: '5' }],
  sequenceNo,
  validUntil: 1000,
})
const messages = describeMessages(createWalletTransferV4(readEncodedTx(build(3))).refs)
const rival = { txid: 'b', sequenceNo: 3, messages, isSkipped: false }

// The transfer ends at 1000 and blocks get 60 seconds of lag. At 1060 the payment may still get
// in; at 1061 it is over, and `endedAt` is 1000 seconds in milliseconds, 1e6.
it.each([
  ['before its end', 3, { sequenceNo: 3, time: 1060 }, [], undefined],
  ['past its end', 3, { sequenceNo: 3, time: 1061 }, [], { hasRunOut: true, endedAt: 1e6, isCertain: true }],
  ['the first of a wallet, which has no end', 0, { sequenceNo: 0, time: 9999 }, [], undefined],
  ['in a block', 3, { sequenceNo: 4, time: 9999 }, [{ ...rival, txid: 'a' }], undefined],
  [
    'done by another device',
    3,
    { sequenceNo: 4, time: 1 },
    [rival],
    { by: { txid: 'b', isSamePayment: true } },
  ],
  [
    'overtaken by another payment',
    3,
    { sequenceNo: 5, time: 1 },
    [
      { ...rival, sequenceNo: 4 },
      { ...rival, messages: '' },
    ],
    { by: { txid: 'b', isSamePayment: false } },
  ],
  ['older than what the node tells', 3, { sequenceNo: 900, time: 1 }, [], {}],
])('a payment that is %s', async (_case, sequenceNo, wallet, payments, obstacle) => {
  const client = { getWallet: async () => wallet, getPayments: async () => payments }
  expect(await findObstacle({ client, txid: 'a', encodedTx: build(sequenceNo) })).toEqual(obstacle)
})

it.each([
  ['exitcode=33, steps=17', 'usedUp'],
  ['exitcode=35, steps=17', 'never'],
  ['exitcode=36, steps=17', 'later'],
  ['External message was not accepted', 'later'],
  ['Bad gateway', undefined],
])('"%s" means "%s"', (words, kind) => {
  const message = `cannot apply external message to current state : ${words}`
  expect(readNodeRefusal(new KelvraServerApiError({ message }))?.kind).toBe(kind)
})

it('lets a site shorten the time of a payment, and never lengthen it', () => {
  const now = 1_800_000_000
  // No wish gives the full 300 seconds. The third wish has 13 digits, so it is read as
  // milliseconds and comes to the same 60 as the second; the last asks for 600 and is cut to 300.
  const wishes = [undefined, now + 60, (now + 60) * 1000, now + 600]
  expect(wishes.map((wanted) => pickEnd({ wanted, now }) - now)).toEqual([300, 60, 60, 300])
  expect(() => pickEnd({ wanted: now, now })).toThrow('expired')
})
