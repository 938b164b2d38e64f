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
  expect(mergeKnownHistory({ shown, known })).toEqual([
    txOf('new', Pending),
    txOf('waiting', Pending),
    txOf('done'),
    txOf('explorer'),
    txOf('old'),
  ])
})
