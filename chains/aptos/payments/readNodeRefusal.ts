/*
 * Sorts a node's refusal of a transaction by the words in it, and names a text for the user where
 * there is a fitting one. The words of the error and the problem read from it are joined by a
 * space, so a pattern may match in either.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import { readNodeProblem } from '../client/readNodeProblem'

const readWords = (error: unknown): string | undefined => {
  const words = readNodeWords(error)
  return words === undefined ? undefined : `${words} ${readNodeProblem(error)}`
}

/**
 * For example, `sequence_number_too_new` gives `later`, as the numbers before it may still be
 * used, while `sequence_number_too_old` gives `usedUp`.
 */
export const readNodeRefusal = createRefusalReader(
  [
    ['usedUp', /sequence_number_too_old/, ETranslations.send_refused_place_taken],
    ['never', /invalid_transaction_update|different payload/, ETranslations.send_refused_place_waiting],
    // Whether it has run out is for the network's own clock to say, and that of one machine may be wrong.
    ['later', /transaction_expired|sequence_number_too_new|mempool_is_full|too many requests|rate.?limit/],
    [
      'never',
      /insufficient_balance|sending_account_does_not_exist|account_not_found/,
      ETranslations.send_refused_balance,
    ],
    ['never', /gas_unit_price_below/, ETranslations.msg__broadcast_tx_Insufficient_fee],
    ['never', /max_gas_units/, ETranslations.send_refused_gas_limit],
    ['never', /vm_error|invalid_signature|invalid_auth_key|bad_chain_id|invalid_input/],
  ],
  readWords,
)
