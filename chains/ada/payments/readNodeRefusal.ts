import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
  // Perhaps a block has just taken them for this very payment, or the payment before it is still on its way.
  ['later', /badinputsutxo|all inputs are spent|unknown utxo|unknownoutputreference/],
  ['later', /mempool.{1,20}full|outsidevalidityinterval.{1,60}invalidbefore/],
  ['never', /feetoosmall/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /outputtoosmall|babbageoutputtoosmall/, ETranslations.send_amount_too_small],
  [
    'never',
    /utxow?failure|utxofailure|valuenotconserved|witness|maxtxsize|outputtoobig|wrongnetwork|decoderfailure/,
  ],
]

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = readNodeWords(error)
  const [kind, , text] = refusals.find(([, pattern]) => words && pattern.test(words)) ?? []
  return kind && { kind, message: text && appLocale.intl.formatMessage({ id: text }) }
}
