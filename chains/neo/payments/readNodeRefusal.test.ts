/*
 * Checks which kind of refusal a node's words are read as, including words that fit no pattern and
 * must give none.
 */
import { expect, it } from 'vitest'
import { JsonRPCResponseError } from '@shared/errors'
import { readNodeRefusal } from './readNodeRefusal'

it.each([
  ['Already in transaction pool', 'known'],
  ['AlreadyExists', 'known'],
  ['Expired transaction', 'later'],
  ['Insufficient funds for fee', 'never'],
  ['One of the Policy filters failed', 'never'],
  ['Internal server error', undefined],
])('"%s" means "%s"', (words, kind) => {
  expect(readNodeRefusal(new JsonRPCResponseError(words))?.kind).toBe(kind)
})
