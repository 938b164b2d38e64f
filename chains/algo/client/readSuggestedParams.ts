import { base64 } from '@scure/base'
import type { SuggestedParams } from 'algosdk'
import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'

const isCount = (value: unknown): value is number => typeof value === 'number' && Number.isSafeInteger(value)

/** What each transaction says of its network, and of the rounds that may take it. */
export function readSuggestedParams(answer: unknown): SuggestedParams {
  const params = readFields(answer)
  const { fee, minFee = 1000, flatFee, genesisID, genesisHash } = params
  // Newer versions of the chain's library have other names for the rounds than older ones.
  const { firstValid = params.firstRound, lastValid = params.lastRound } = params
  if (
    isCount(fee) &&
    isCount(minFee) &&
    isCount(firstValid) &&
    isCount(lastValid) &&
    typeof genesisHash === 'string'
  ) {
    return {
      fee,
      minFee,
      flatFee: flatFee === true,
      firstValid,
      lastValid,
      genesisID: typeof genesisID === 'string' ? genesisID : undefined,
      genesisHash: base64.decode(genesisHash),
    }
  }
  throw new UnreadableAnswerError('The node gave no readable answer to getTransactionParams')
}
