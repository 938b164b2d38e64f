import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  ['never', /replace by fee/, ETranslations.send_refused_place_waiting],
  ['known', /already in mpool/],
  ['usedUp', /nonce too low|minimum expected nonce/, ETranslations.send_refused_place_taken],
  ['later', /nonce gap|too many pending|too many requests|rate.?limit/],
  ['never', /not enough funds|insufficient (funds|balance)/, ETranslations.send_refused_balance],
  ['never', /gasfeecap|gas fee cap/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /gaslimit|gas limit|not enough gas/, ETranslations.send_refused_gas_limit],
  ['never', /invalid signature|signature verification failed|invalid to address|message too big/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  const [kind, , id] = refusals.find(([, pattern]) => words !== undefined && pattern.test(words)) ?? []
  return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
}
