import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import { readNodeProblem } from '../client/readNodeProblem'

const readWords = (error: unknown): string | undefined => {
  const words = readNodeWords(error)
  return words === undefined ? undefined : `${words} ${readNodeProblem(error)}`
}

/** By the names of the problems, or by the sentences that nodes make of them. */
export const readNodeRefusal = createRefusalReader(
  [
    ['usedUp', /invalidnonce|must be larger than nonce/],
    // A node that hasn't heard yet of the payment's block calls it expired, too.
    ['later', /"?expired|shardcongested|shardstuck|timeout_error|too many requests/],
    [
      'never',
      /notenoughbalance|lackbalanceforstate|enough balance|signerdoesnotexist|signer account .* doesn't exist/,
      ETranslations.send_refused_balance,
    ],
    ['never', /invalidtxerror|invalid_transaction|invalidaccesskey|doesn't have access key/],
  ],
  readWords,
)
