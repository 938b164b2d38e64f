/*
 * Checks which kind of refusal is read from typical node errors, by their words and not their
 * codes.
 */
import { expect, it } from 'vitest'
import { JsonRPCResponseError } from '@shared/errors'
import { readNodeRefusal } from './readNodeRefusal'

/**
 * Shaped like a node's answer, with the reason in data, behind the general message.
 */
const refuse = (code: number, message: string, data?: string) =>
  new JsonRPCResponseError(message, { jsonrpc: '2.0', id: 0, error: { code, message, data } })

// The rows with code 1010 share one message, which by itself means "never". Only their data tells
// them apart, so the narrower patterns must win over that general one.
it.each([
  ['known', refuse(1013, 'Transaction is already imported', '0x12')],
  ['later', refuse(1012, 'Transaction is temporarily banned')],
  [
    'later',
    refuse(1016, 'Immediately Dropped', 'The transaction couldn’t enter the pool because of the limit'),
  ],
  ['later', refuse(1010, 'Invalid Transaction', 'Transaction has an ancient birth block')],
  ['usedUp', refuse(1010, 'Invalid Transaction', 'Transaction is outdated')],
  ['never', refuse(1014, 'Priority is too low: (1 vs 1)', 'The transaction has too low priority to replace')],
  ['never', refuse(1010, 'Invalid Transaction', 'Inability to pay some fees (e.g. account balance too low)')],
  ['never', refuse(1010, 'Invalid Transaction', 'Transaction has a bad signature')],
  [undefined, refuse(-32603, 'Internal error')],
])('takes for "%s" what a node says', (kind, error) => {
  // An error that no pattern fits gives no refusal at all, hence the optional access.
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})
