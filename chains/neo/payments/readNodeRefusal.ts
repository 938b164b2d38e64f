import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** Older nodes write the words in one, as all are read here. The first that fits holds. */
const refusals: Row[] = [
  ['known', /already(exists|in(transaction)?pool)/],
  // Whether its time is over is for the blocks to say, and one machine may be ahead of them.
  ['later', /expired|outofmemory|memorypool|toomanyrequests|ratelimit/],
  ['never', /insufficientnetworkfee/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /insufficientfunds/, ETranslations.send_refused_balance],
  ['never', /invalid|policy.*fail|unabletoverify|oversize/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)?.replace(/[ -]/g, '')
  const [kind, , id] = refusals.find(([, pattern]) => words !== undefined && pattern.test(words)) ?? []
  return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
}
