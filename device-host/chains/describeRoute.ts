import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { drawCoin } from '../pictures'

type RouteNode = { images: { logoImageUri: string }[]; label: string }

/** The wallet has the coins' own pictures, but shows here only what it is given. */
const coinPictures: Record<string, string> = {
  ETH: drawCoin({ colour: '#5b6b9a', mark: 'M24 9l9 15-9 5-9-5zM15 27l9 5 9-5-9 12z' }),
  SOL: drawCoin({ colour: '#3d3a55', mark: 'M17 14h18l-4 5H13zM13 21.5h18l4 5H17zM17 29h18l-4 5H13z' }),
}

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
