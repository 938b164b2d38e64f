import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

export const readNodeRefusal = createRefusalReader([
  ['known', /duplicatedtransaction|already exist/],
  // Perhaps a block has just taken its cells for this very payment, or they are still on their way.
  ['later', /failedtoresolve|resolve failed/],
  ['later', /poolisfull|maxancestorscount|immatur/],
  ['never', /rejectedrbf|rbf rejected/, ETranslations.send_refused_coins_taken],
  ['never', /minfeerate|min fee rate/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /failedtoverify|verification failed|sizelimit|malformed|illtransaction/],
])
