/*
 * Checks which kind of refusal a node's message means, and which text the user gets for it. Each
 * message goes through both error classes that can carry one; in a plain Error the same words must
 * mean nothing.
 */
import { expect, it } from 'vitest'
import { KelvraInternalError, KelvraServerApiError } from '@shared/errors'
import { readNodeRefusal } from './readNodeRefusal'

// The fourth message fits two patterns, the one about the balance and contract_validate_error. The
// more telling one has to win.
it.each([
  ['DUP_TRANSACTION_ERROR Dup transaction.', 'known', undefined],
  ['TAPOS_ERROR Tapos check error.', 'later', undefined],
  ['SERVER_BUSY', 'later', undefined],
  ['CONTRACT_VALIDATE_ERROR Validate TransferContract error, balance is not sufficient.', 'never', /balance/],
  ['TRANSACTION_EXPIRATION_ERROR Transaction expired', 'never', /too late/],
])('"%s" means "%s", from the server and from a node', (message, kind, text) => {
  const refusal = { kind, ...(text && { message: expect.stringMatching(text) }) }
  expect(readNodeRefusal(new KelvraServerApiError({ message }))).toEqual(refusal)
  expect(readNodeRefusal(new KelvraInternalError(message))).toEqual(refusal)
  expect(readNodeRefusal(new Error(message))).toBeUndefined()
})
