import { expect, it } from 'vitest'
import { createHistoryTx } from '@chains/display/testRecords'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { mergeKnownHistory } from './mergeKnownHistory'

const { Pending, Confirmed } = EDecodedTxStatus
const txOf = (id: string, status = Confirmed) => ({ ...createHistoryTx({ status }), id })

it('brings what was just sent to the top, and drops what was sent in vain', () => {
  const shown = [txOf('replaced', Pending), txOf('waiting', Pending), txOf('explorer'), txOf('old')]
  const known = [txOf('new', Pending), txOf('waiting', Pending), txOf('old')]
  expect(mergeKnownHistory({ shown, known }).map(({ id }) => id)).toEqual([
    'new',
    'waiting',
    'explorer',
    'old',
  ])
})
