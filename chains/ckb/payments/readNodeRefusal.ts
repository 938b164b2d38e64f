import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  ['known', /duplicatedtransaction|already exist/],
  // Perhaps a block has just taken its cells for this very payment, or they are still on their way.
  ['later', /failedtoresolve|resolve failed/],
  ['later', /poolisfull|maxancestorscount|immatur/],
  ['never', /rejectedrbf|rbf rejected/, ETranslations.send_refused_coins_taken],
  ['never', /minfeerate|min fee rate/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /failedtoverify|verification failed|sizelimit|malformed|illtransaction/],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  const [kind, , text] = refusals.find(([, pattern]) => words && pattern.test(words)) ?? []
  return kind && { kind, message: text && appLocale.intl.formatMessage({ id: text }) }
}
