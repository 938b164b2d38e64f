/*
 * Sorts the reasons a node gives for refusing a transaction into kinds, some with a text for the
 * user.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/**
 * Rows overlap: a validation failure that names a missing input fits `usedUp` and `never`, and has
 * to count as `usedUp`.
 */
export const readNodeRefusal = createRefusalReader([
  ['known', /already (in|exist)/],
  ['usedUp', /double.?spending|nonexistinput|not ?exist.{0,10}input/, ETranslations.send_refused_coins_taken],
  ['later', /mempool is full|not synced|too many requests/],
  ['never', /gas ?price/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /failed in validating|invalid|failed in deserializ/],
])
