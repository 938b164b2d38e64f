import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  ['known', /already in the mempool|already (been )?accepted/],
  // Perhaps a block has just taken its coins for this very payment, or they are still on their way.
  ['later', /orphan|missing.{0,10}outpoint|immature|full with transactions|reached the maximum allowed/],
  ['never', /already spent by transaction/, ETranslations.send_refused_coins_taken],
  ['never', /fees? which is under|insufficient fee/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /not standard|\b(mass|signature|script)/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  const [kind, , text] = refusals.find(([, pattern]) => words && pattern.test(words)) ?? []
  return kind && { kind, message: text && appLocale.intl.formatMessage({ id: text }) }
}
