import { RequestError } from '@platform/ports/requests'
import { KelvraError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { extractHyperLiquidErrorResponse } from '@shared/logger/scopes/HyperLiquidScene'
import { ExchangeReplyError } from './ExchangeReplyError'
import { hyperLiquidErrorResolver } from './hyperLiquidErrorResolver'
import { PerpsExchangeError } from './PerpsExchangeError'
import { isAboutNonce } from './refuseWrongClock'

/** A road that delivers a request twice has its copy refused, though the first one was done. */
const isAboutCopy = (error: unknown): boolean =>
  isAboutNonce(readFields(extractHyperLiquidErrorResponse(error)).response)

/** No answer is no failure: what was sent may have been done. */
export const isWithoutAnswer = (error: unknown): boolean =>
  (error instanceof RequestError && error.kind !== 'unsupported') ||
  (error instanceof ExchangeReplyError && (error.status === 200 || error.status >= 500)) ||
  isAboutCopy(error)

export const createUnknownOutcome = (): PerpsExchangeError =>
  new PerpsExchangeError({
    outcome: 'unknown',
    notice: appLocale.intl.formatMessage({ id: ETranslations.perp_outcome_unknown_msg }),
  })

export async function createRefusal(exchangeText: string): Promise<PerpsExchangeError> {
  const reason = await hyperLiquidErrorResolver.resolve(exchangeText)
  const isTranslated = reason !== exchangeText
  const notice = isTranslated
    ? reason
    : appLocale.intl.formatMessage({ id: ETranslations.perp_refused_msg }, { reason })
  return new PerpsExchangeError({ outcome: 'refused', notice, exchangeText })
}

/** The client hides the wallet's own failure, such as a prompt that the user closed. */
const findWalletFailure = (error: unknown): KelvraError | undefined => {
  if (error instanceof KelvraError) return error
  return error instanceof Error && error.cause ? findWalletFailure(error.cause) : undefined
}

export async function convertFailure(error: unknown): Promise<unknown> {
  if (isWithoutAnswer(error)) return createUnknownOutcome()
  const { status, response } = readFields(extractHyperLiquidErrorResponse(error))
  if (status === 'err' && typeof response === 'string') return createRefusal(response)
  return findWalletFailure(error) ?? error
}

/** Makes one call of the exchange, whose refusal becomes an error in the user's language. */
export async function convertHyperLiquidResponse<Reply>(call: () => Promise<Reply>): Promise<Reply> {
  try {
    return await call()
  } catch (error) {
    throw await convertFailure(error)
  }
}
