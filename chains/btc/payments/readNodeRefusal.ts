import { isPlainObject } from '@shared/helpers/isPlainObject'
import { InvalidTransferValue, KelvraLocalError, KelvraServerApiError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/** The wallet server passes the node's words on, and may have a translation beside them. */
const readWords = (error: unknown): string | undefined => {
  if (error instanceof KelvraServerApiError && isPlainObject(error.data)) {
    const { message } = error.data
    if (typeof message === 'string') return message
  }
  // So an indexer of the user's own is understood.
  if (error instanceof InvalidTransferValue) return 'dust'
  return error instanceof KelvraServerApiError || error instanceof KelvraLocalError
    ? error.message
    : undefined
}

export const readNodeRefusal = createRefusalReader(
  [
    [
      'known',
      /already in (block ?chain|utxo set|the mempool)|txn-(already-(known|in-mempool)|same-nonwitness)/,
    ],
    // Perhaps a block has just taken them for this very payment, or the payment before it is still on its way.
    ['later', /missing.?inputs|inputs-?missing-?or-?spent/],
    ['later', /too-long-mempool-chain|mempool full|non-final|non-bip68-final/],
    ['later', /mempool min fee not met/, ETranslations.msg__broadcast_tx_Insufficient_fee],
    ['never', /txn-mempool-conflict|rejecting replacement/, ETranslations.send_refused_coins_taken],
    [
      'never',
      /min relay fee not met|insufficient (fee|priority)/,
      ETranslations.msg__broadcast_tx_Insufficient_fee,
    ],
    [
      'never',
      /absurdly-high-fee|max-fee-exceeded|fee exceeds maximum/,
      ETranslations.send_refused_fee_too_high,
    ],
    ['never', /\bdust\b/, ETranslations.send_amount_too_small],
    ['never', /tx-size|bad-txns|scriptpubkey|scriptsig|script-verify-flag|tx decode failed/],
    // Any other no of a node, by its number.
    ['later', /^-\d+: /],
  ],
  (error) => readWords(error)?.toLowerCase(),
)
