import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readQuotedWords } from '../../base/nodes/readQuotedWords'

/** By the ledger's codes, or by the words beside them. */
export const readNodeRefusal = createRefusalReader(
  [
    ['known', /tefalready|already in this ledger/],
    ['usedUp', /tefpast_seq|sequence number has already passed/, ETranslations.send_refused_place_taken],
    // An earlier payment of the account isn't there yet, or the server has no room now.
    ['later', /terpre_seq|prior transaction|telcan_not_queue|can not queue|toobusy|slowdown|too busy/],
    ['never', /telinsuf_fee_p|fee insufficient/, ETranslations.msg__broadcast_tx_Insufficient_fee],
    [
      'never',
      /tecunfunded|terinsuf_fee_b|tecinsuff_fee|terno_account|insufficient (xrp )?balance|can't pay fee|source account does not exist/,
      ETranslations.send_refused_balance,
    ],
    // Malformed, wrongly signed, or past its last ledger. "Temporarily" out of order is none of that.
    [
      'never',
      /\btem(?!p)[a-z_]+|tefmax_ledger|ledger sequence too high|tefbad_|tefmaster_|invalidtransaction/,
    ],
  ],
  readQuotedWords,
)
