/*
 * Turns a chain's refusal of an earn action into an answer that the user can read. explainRefusal
 * runs a chain call; if that throws EarnRefused, refuseFor takes the refusal inside, has explain
 * pick a text by its reason in the words of the listed product, and throws it as a ServerError
 * with code 400. Other errors go on unchanged.
 */
import { EarnRefused } from '../../chains/Earn'
import type { EarnRefusal } from '../../chains/Earn'
import { ServerError } from '../ServerError'
import type { ListedProduct } from './findProducts'
import { formatRoughly } from './format'

const explain = ({
  refusal,
  listed: { token, provider, words },
}: {
  refusal: EarnRefusal
  listed: ListedProduct
}): string => {
  const { say, sayTime } = words
  const { symbol } = token.info
  switch (refusal.reason) {
    case 'notAllowed':
      return say('notAllowed', { provider: provider.detail.name, symbol })
    case 'signature':
      return say('signature')
    case 'tooMuch':
      return say('tooMuch', { symbol })
    case 'nothing':
      return say('nothing')
    case 'whole':
      return say('wholeOnly', { symbol })
    case 'tooEarly':
      // The time left goes to sayTime as seconds, so 80 reads as 1 minute 20 seconds in English.
      return say('tooEarly', { symbol, time: sayTime(refusal.left) })
    case 'lentOut':
      return say('lentOut', { amount: `${formatRoughly(refusal.free, words)} ${symbol}` })
  }
}

export const refuseFor = ({ refusal, listed }: { refusal: EarnRefusal; listed: ListedProduct }): never => {
  throw new ServerError({ code: 400, message: explain({ refusal, listed }) })
}

/** Tells the user why the chain would refuse it. */
export const explainRefusal = async <Result>({
  listed,
  run,
}: {
  listed: ListedProduct
  run: () => Promise<Result>
}): Promise<Result> => {
  try {
    // Without the await, a rejected promise would leave the try block before the catch could see
    // it.
    return await run()
  } catch (error) {
    if (error instanceof EarnRefused) return refuseFor({ refusal: error.refusal, listed })
    throw error
  }
}
