import { EarnRefused } from '../../chains/Earn'
import type { EarnRefusal } from '../../chains/Earn'
import { ServerError } from '../ServerError'
import type { ListedProduct } from './findProducts'
import { formatDuration } from './format'

const explain = ({
  refusal,
  listed: { token, provider },
}: {
  refusal: EarnRefusal
  listed: ListedProduct
}): string => {
  const { symbol } = token.info
  switch (refusal.reason) {
    case 'notAllowed':
      return `Allow ${provider.detail.name} to take your ${symbol} first.`
    case 'signature':
      return 'This signature is no longer valid. Please sign again.'
    case 'tooMuch':
      return `You have less ${symbol} there.`
    case 'nothing':
      return 'There is nothing to move.'
    case 'whole':
      return `Your ${symbol} comes back whole only.`
    case 'tooEarly':
      return `You can withdraw your ${symbol} in ${formatDuration(refusal.left)}.`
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
    return await run()
  } catch (error) {
    if (error instanceof EarnRefused) return refuseFor({ refusal: error.refusal, listed })
    throw error
  }
}
