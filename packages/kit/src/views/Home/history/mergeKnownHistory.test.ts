/*
 * Checks what becomes of shown entries when local records are merged in, and where those that were
 * not shown yet end up.
 */
import { expect, it } from 'vitest'
import { createHistoryTx } from '@chains/testing/testRecords'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { mergeKnownHistory } from './mergeKnownHistory'

const { Pending, Confirmed } = EDecodedTxStatus
const txOf = (id: string, status = Confirmed) => ({ ...createHistoryTx({ status }), id })

it('brings what was just sent to the top, and tells what became of the payments before it', () => {
  const pending = ['replaced', 'waiting', 'done'].map((id) => txOf(id, Pending))
  const shown = [...pending, txOf('explorer'), txOf('old')]
  const known = [txOf('new', Pending), txOf('waiting', Pending), txOf('done'), txOf('old')]
  // The replaced one was pending and is no longer known, so it goes. The done one takes its
  // confirmed record, and the explorer one stays because it was not pending.
  expect(mergeKnownHistory({ shown, known })).toEqual([
    txOf('new', Pending),
    txOf('waiting', Pending),
    txOf('done'),
    txOf('explorer'),
    txOf('old'),
  ])
})

it('puts what became known later in its place: on top it would push each row under the finger of who meant the next', () => {
  const [sent, received] = [2000, 1000].map((updatedAt) => ({
    ...createHistoryTx({ updatedAt }),
    id: String(updatedAt),
  }))
  // The received one is older, 1000 against 2000, so it lands beneath although it is the one
  // added.
  expect(mergeKnownHistory({ shown: [sent], known: [sent, received] })).toEqual([sent, received])
})
