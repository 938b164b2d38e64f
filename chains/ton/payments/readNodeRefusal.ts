import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp]

/** By the numbers with which the wallet's contract refuses. The first that fits holds. */
const refusals: Row[] = [
  ['known', /duplicate message/],
  // Another payment comes first, or had the same number.
  ['usedUp', /exit ?code[=: ]+33\b/],
  // Another wallet's, or wrongly signed.
  ['never', /exit ?code[=: ]+3[45]\b/],
  // By that node's clock it has run out. Whether it has shows elsewhere. The others may have missed the first coins.
  ['later', /exit ?code[=: ]+36\b|not accepted|failed to unpack account state|rate.?limit|too many requests/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  const [kind] = refusals.find(([, pattern]) => words !== undefined && pattern.test(words)) ?? []
  return kind && { kind }
}
