import { readErrorFields } from '@shared/errors/readErrorFields'
import { readFields } from '@shared/helpers/readFields'

/** What became of one order: the exchange's own record, whose `error` says why it was refused. */
export type PerpsOrderStatus = object | string

/** Why an action at the exchange didn't go as asked. */
export type PerpsFailure = {
  /** For the user, in the user's language. */
  notice: string
  /** `partly`: some orders went through. `unknown`: no answer came, so it may have gone through. */
  outcome: 'refused' | 'partly' | 'unknown'
  /** The exchange's own words. */
  exchangeText?: string
  /** In the order of the request. */
  statuses?: PerpsOrderStatus[]
}

/** Nothing for failures that the exchange has no part in. Whatever the outcome: never send the same again by itself. */
export function readPerpsFailure(error: unknown): PerpsFailure | undefined {
  const { perpsFailure } = readFields(readErrorFields(error).data)
  const { notice, outcome, exchangeText, statuses } = readFields(perpsFailure)
  if (typeof notice !== 'string') return undefined
  return {
    notice,
    outcome: outcome === 'partly' || outcome === 'unknown' ? outcome : 'refused',
    ...(typeof exchangeText === 'string' && { exchangeText }),
    ...(Array.isArray(statuses) && { statuses }),
  }
}

/** At least a part of it. No form may stand there ready to send the same once more. */
export const mayHaveGoneThrough = (error: unknown): boolean =>
  (readPerpsFailure(error)?.outcome ?? 'refused') !== 'refused'

/** The key that trades for the account has run out or was taken back. */
export const isInvalidPerpsAgent = (error: unknown): boolean =>
  /^User or API Wallet 0x[\da-f]{40} does not exist/i.test(readPerpsFailure(error)?.exchangeText ?? '')
