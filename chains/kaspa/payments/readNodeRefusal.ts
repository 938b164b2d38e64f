import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

export const readNodeRefusal = createRefusalReader([
  ['known', /already in the mempool|already (been )?accepted/],
  // Perhaps a block has just taken its coins for this very payment, or they are still on their way.
  ['later', /orphan|missing.{0,10}outpoint|immature|full with transactions|reached the maximum allowed/],
  ['never', /already spent by transaction/, ETranslations.send_refused_coins_taken],
  ['never', /fees? which is under|insufficient fee/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /not standard|\b(mass|signature|script)/],
])
