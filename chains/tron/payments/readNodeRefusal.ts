import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readQuotedWords } from '../../base/nodes/readQuotedWords'

export const readNodeRefusal = createRefusalReader(
  [
    ['known', /dup_transaction_error|dup transaction/],
    // Some node hasn't seen the block that the payment names, or can't pass it on now.
    ['later', /tapos_error|server_busy|no_connection|not_enough_effective_connection|block_unsolidified/],
    [
      'never',
      /bandwith_error|balance is not sufficient|balance is not enough|no owneraccount|account.* does not exist/,
      ETranslations.send_refused_balance,
    ],
    ['never', /transaction_expiration/, ETranslations.send_refused_too_late],
    ['never', /sigerror|contract_validate_error|contract_exe_error|too_big_transaction/],
  ],
  readQuotedWords,
)
