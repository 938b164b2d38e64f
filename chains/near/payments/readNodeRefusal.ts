import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'
import { readNodeProblem } from '../client/readNodeProblem'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** By the names of the problems, or by the sentences that nodes make of them. The first that fits holds. */
const refusals: Row[] = [
  ['usedUp', /invalidnonce|must be larger than nonce/],
  // A node that hasn't heard yet of the payment's block calls it expired, too.
  ['later', /"?expired|shardcongested|shardstuck|timeout_error|too many requests/],
  [
    'never',
    /notenoughbalance|lackbalanceforstate|enough balance|signerdoesnotexist|signer account .* doesn't exist/,
    ETranslations.send_refused_balance,
  ],
  ['never', /invalidtxerror|invalid_transaction|invalidaccesskey|doesn't have access key/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  if (words === undefined) return undefined
  const problem = `${words} ${readNodeProblem(error)}`
  const [kind, , id] = refusals.find(([, pattern]) => pattern.test(problem)) ?? []
  return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
}
