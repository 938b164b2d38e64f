/*
 * Sorts the words a node refuses a payment with into kinds, some with a translated reason to show.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/**
 * Kinds 'known' and 'later' carry no text of their own, nor does the last row. Patterns are in
 * lower case without an i flag.
 */
export const readNodeRefusal = createRefusalReader([
  ['never', /replace by fee/, ETranslations.send_refused_place_waiting],
  ['known', /already in mpool/],
  ['usedUp', /nonce too low|minimum expected nonce/, ETranslations.send_refused_place_taken],
  ['later', /nonce gap|too many pending|too many requests|rate.?limit/],
  ['never', /not enough funds|insufficient (funds|balance)/, ETranslations.send_refused_balance],
  ['never', /gasfeecap|gas fee cap/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /gaslimit|gas limit|not enough gas/, ETranslations.send_refused_gas_limit],
  ['never', /invalid signature|signature verification failed|invalid to address|message too big/],
])
