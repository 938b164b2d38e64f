/*
 * Checks how node answers become verdicts on a payment, using a stub client, and how the wording
 * of a refusal is sorted into kinds.
 */
import { expect, it } from 'vitest'
import { JsonRPCResponseError } from '@shared/errors'
import { checkIsKnown } from './checkIsKnown'
import { findObstacle } from './findObstacle'
import { readNodeRefusal } from './readNodeRefusal'

const message = { from: 'f1', nonce: 7 }

// After the name come the message found, the settled nonce, the waiting nonce and the id in a
// block, then both verdicts. With nonce 7 and 7 settled, a waiting nonce of 8 means it still
// waits, and 7 that it was dropped.
it.each([
  ['never arrived', undefined, 7, 7, undefined, false, undefined],
  ['waits', message, 7, 8, undefined, true, undefined],
  ['was dropped by the node', message, 7, 7, undefined, false, undefined],
  ['is in a block', message, 8, 8, 'a', true, undefined],
  ['was paid by a copy', message, 8, 8, 'b', false, { by: { txid: 'b', isSamePayment: true } }],
  ['was overtaken', message, 8, 8, undefined, false, {}],
  ['was overtaken on its way', undefined, 8, 8, undefined, false, {}],
])('a message that %s', async (_case, found, settled, waiting, winner, isKnown, obstacle) => {
  const client = {
    getMessage: async () => found,
    getSettledNonce: async () => settled,
    getWaitingNonce: async () => waiting,
    findInBlocks: async () => winner,
  }
  expect(await checkIsKnown({ client, txid: 'a' })).toBe(isKnown)
  // Sender and nonce come from the wallet's own record, so an obstacle shows even where the node
  // never had the message.
  expect(await findObstacle({ client, txid: 'a', ...message })).toEqual(obstacle)
})

// The first two share "already in mpool" yet differ in kind, so that phrase alone can't decide.
it.each([
  ['message from f1 with nonce 7 already in mpool: validation failure', 'known'],
  ['message from f1 with nonce 7 already in mpool: replace by fee has too low GasPremium', 'never'],
  ['minimum expected nonce is 8: message nonce too low', 'usedUp'],
  ['unfulfilled nonce gap', 'later'],
  ['not enough funds including pending messages: not enough funds to execute transaction', 'never'],
  ['upstream request timeout', undefined],
])('"%s" means "%s"', (words, kind) => {
  expect(readNodeRefusal(new JsonRPCResponseError(words))?.kind).toBe(kind)
})
