import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { coinPictures } from '../pictures'

type RouteNode = { images: { logoImageUri: string }[]; label: string }

/** One row of the wallet's picture of a route: each token, and who trades it for the next. */
export const describeRoute = ({
  tokens,
  provider: { providerName, providerLogo = '' },
}: {
  /** From the paid to the received one. */
  tokens: { symbol: string; logoURI: string }[]
  provider: SwapQuoteResult['info']
}): RouteNode[][] => {
  const nodes = tokens.map(({ symbol, logoURI }) => ({
    images: [{ logoImageUri: logoURI || (coinPictures[symbol] ?? '') }],
    label: symbol,
  }))
  const trade = { images: [{ logoImageUri: providerLogo }], label: providerName }
  return [nodes.flatMap((node, index) => (index === 0 ? [node] : [trade, node]))]
}
