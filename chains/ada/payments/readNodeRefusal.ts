import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

export const readNodeRefusal = createRefusalReader([
  // Perhaps a block has just taken them for this very payment, or the payment before it is still on its way.
  ['later', /badinputsutxo|all inputs are spent|unknown utxo|unknownoutputreference/],
  ['later', /mempool.{1,20}full/],
  ['never', /feetoosmall/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /outputtoosmall/, ETranslations.send_amount_too_small],
  ['never', /utxow?failure|valuenotconserved|witness|maxtxsize|outputtoobig|wrongnetwork|decoderfailure/],
])
