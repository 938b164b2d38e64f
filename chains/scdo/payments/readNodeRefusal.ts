/*
 * Sorts a node's refusals of SCDO transactions into kinds by patterns in their text, some with a
 * message for the user.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/**
 * The patterns overlap: "gas price" fits the rule for prices and also the bare /gas/ below it.
 * Keep the narrower one above the wider one.
 */
export const readNodeRefusal = createRefusalReader([
  ['known', /already exists/],
  ['usedUp', /nonce.{0,10} too (low|small)/, ETranslations.send_refused_place_taken],
  ['later', /pool is full|too many/],
  ['never', /balance.{0,10}not enough|insufficient.{0,10}balance/, ETranslations.send_refused_balance],
  ['never', /gas ?price|gas ?fee/, ETranslations.msg__broadcast_tx_Insufficient_fee],
  ['never', /gas/, ETranslations.send_refused_gas_limit],
  ['never', /signature|invalid/],
])
