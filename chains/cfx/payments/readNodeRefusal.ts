/*
 * Sorts what a Conflux node says when it turns down a transaction, by pairs of a kind and a
 * pattern, some with a text to show.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/**
 * The patterns have no anchors, since nodes wrap these words in longer messages.
 */
export const readNodeRefusal = createRefusalReader([
  ['known', /tx already exist/],
  ['usedUp', /too stale nonce/, ETranslations.send_refused_place_taken],
  ['never', /same nonce already inserted/, ETranslations.send_refused_place_waiting],
  ['later', /too distant future|pool is full|too many requests|rate.?limit/],
  ['never', /out of balance/, ETranslations.send_refused_balance],
  ['never', /notenoughbasegas/, ETranslations.send_refused_gas_limit],
  ['never', /chainidmismatch/, ETranslations.send_refused_other_network],
  ['never', /zerogasprice|epochheightoutofbound|invalid(rlp|signature)/],
])
