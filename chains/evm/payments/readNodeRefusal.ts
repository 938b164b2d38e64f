import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'

/**
 * What a node's "no" to a transaction means. Other failures may come after somebody has passed the transaction on, so
 * they say nothing of it. "Nonce too low" is also what a node says that has this very transaction in a block. Some nodes
 * join their words.
 */
export const readNodeRefusal = createRefusalReader(
  [
    [
      'known',
      /already ?known|\bknown transaction|already (been )?imported|already (exists )?in (the )?(mempool|cache|system)/,
    ],
    ['usedUp', /nonce (is )?too low|old ?nonce/, ETranslations.send_refused_place_taken],
    [
      'never',
      /replacement (transaction )?(is )?(underpriced|not ?allowed)|another transaction with same nonce|could not replace existing/,
      ETranslations.send_refused_place_waiting,
    ],
    [
      'later',
      /nonce (is )?too (high|distant|far)|nonce ?gap|gapped.?nonce|future transaction tries to replace/,
    ],
    ['later', /(pool|mempool|queue) is full|in.?flight transaction limit|fee ?too ?low ?to ?compete/],
    [
      'later',
      /rate.?limit|too many requests|request (count|limit) (exceeded|reached)|compute units per second/,
    ],
    [
      'never',
      /insufficient ?(funds|balance)|(doesn't|does not) have enough funds|up.?front cost.*exceeds/,
      ETranslations.send_refused_balance,
    ],
    ['never', /exceeds the configured cap/, ETranslations.send_refused_fee_too_high],
    [
      'never',
      /less than block base ?fee|too low for the next block|underpriced|(gas ?price|fee|tip) ?(supplied )?(is )?(too ?low|below)|insufficient fee/,
      ETranslations.msg__broadcast_tx_Insufficient_fee,
    ],
    [
      'never',
      /intrinsic ?gas|floor data gas|requires at least \d+ gas|gas ?limit (is )?(too|exceeded)|exceeds? (the )?(block|transaction) gas ?limit/,
      ETranslations.send_refused_gas_limit,
    ],
    [
      'never',
      /(invalid|wrong) ?(tx ?)?chain ?id|chain ?id mismatch|meant for chain id|signed for another chain/,
      ETranslations.send_refused_other_network,
    ],
  ],
  (error) => readNodeWords(error)?.replaceAll('_', ' '),
)
