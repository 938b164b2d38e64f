import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  ['known', /tx already exist/],
  ['usedUp', /too stale nonce/, ETranslations.send_refused_place_taken],
  ['never', /same nonce already inserted/, ETranslations.send_refused_place_waiting],
  ['later', /too distant future|pool is full|too many requests|rate.?limit/],
  ['never', /out of balance/, ETranslations.send_refused_balance],
  ['never', /notenoughbasegas/, ETranslations.send_refused_gas_limit],
  ['never', /chainidmismatch/, ETranslations.send_refused_other_network],
  ['never', /zerogasprice|epochheightoutofbound|invalid(rlp|signature)/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  const [kind, , id] = refusals.find(([, pattern]) => words !== undefined && pattern.test(words)) ?? []
  return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
}
