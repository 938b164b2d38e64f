import { JsonRPCResponseError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'

/** The reason stands behind the node's general words. */
function readReason(error: unknown): string {
  const answer = error instanceof JsonRPCResponseError ? error.data : undefined
  const details = isPlainObject(answer) && isPlainObject(answer.error) ? answer.error.data : undefined
  return typeof details === 'string' ? details.toLowerCase() : ''
}

export const readNodeRefusal = createRefusalReader(
  [
    ['known', /already imported/],
    // That node hasn't seen the block yet that the payment names.
    ['later', /ancient birth block/],
    // It was in a block just now, or another node has refused it for a reason of its own.
    ['later', /temporarily banned|immediately dropped|couldn't enter the pool|exhaust the (block|resources)/],
    ['later', /rate.?limit|too many requests/],
    ['usedUp', /transaction is outdated|stale/, ETranslations.send_refused_place_taken],
    ['never', /priority is too low/, ETranslations.send_refused_place_waiting],
    ['never', /inability to pay|balance too low/, ETranslations.send_refused_balance],
    ['never', /invalid transaction|bad signature|verification error/],
  ],
  (error) => `${readNodeWords(error) ?? ''} ${readReason(error)}`,
)
