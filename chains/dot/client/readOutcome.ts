/*
 * Tells whether a transaction in a block succeeded and what it paid, by reading the block's event
 * list and keeping the events that belong to the transaction's index.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import type { ClientDot } from './ClientDot'
import { readText } from './readText'

/** A transaction in a block has paid its fee, and may have failed all the same: the block's events tell. */
export async function readOutcome({
  client,
  blockHash,
  index,
}: {
  client: ClientDot
  blockHash: string
  /** Of the transaction in its block. */
  index: number
}): Promise<{ isSuccess: boolean; fee: bigint }> {
  const { runtime } = await client.getRuntime()
  const { writeKey, codec } = runtime.getStorage('System', 'Events')
  // The block's hash is needed because the network starts this list anew with each block.
  const answer = readText('state_getStorage', await client.ask('state_getStorage', [writeKey(), blockHash]))
  const records = codec.dec(answer)
  const events = (Array.isArray(records) ? records : []).flatMap((record) => {
    const { phase, event } = readFields(record)
    const { type, value } = readFields(phase)
    // Events from outside the transactions have another phase. For index 2, only those with phase
    // ApplyExtrinsic and value 2 stay.
    return type === 'ApplyExtrinsic' && value === index ? [readFields(event)] : []
  })
  // Events are nested: the outer type is the pallet, the inner one the event's name.
  const find = (pallet: string, name: string) =>
    events
      .filter(({ type }) => type === pallet)
      .map(({ value }) => readFields(value))
      .find(({ type }) => type === name)
  const isSuccess = find('System', 'ExtrinsicSuccess') !== undefined
  // With neither event the outcome is unknown, so it throws instead of reporting a failure.
  if (!isSuccess && !find('System', 'ExtrinsicFailed')) {
    throw new UnreadableAnswerError('The node doesn’t tell what became of the transaction')
  }
  // Without a fee event the fee counts as 0n.
  const { actual_fee: fee } = readFields(find('TransactionPayment', 'TransactionFeePaid')?.value)
  return { isSuccess, fee: typeof fee === 'bigint' ? fee : 0n }
}
