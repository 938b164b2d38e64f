import { JsonRPCResponseError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readNodeWords } from '../../base/nodes/readNodeWords'
import type { TxRefusal } from '../../base/types'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** The first that fits holds. */
const refusals: Row[] = [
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
]

/** The reason stands behind the node's general words. */
function readReason(error: unknown): string {
  const answer = error instanceof JsonRPCResponseError ? error.data : undefined
  const details = isPlainObject(answer) && isPlainObject(answer.error) ? answer.error.data : undefined
  return typeof details === 'string' ? details.toLowerCase() : ''
}

export function readNodeRefusal(error: unknown): TxRefusal | undefined {
  const words = `${readNodeWords(error) ?? ''} ${readReason(error)}`
  const [kind, , id] = refusals.find(([, pattern]) => pattern.test(words)) ?? []
  return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
}
