import type { SwapToken } from '@shared/types/swapToken'
import type { Provider } from './markets'

type RouteNode = { images: { logoImageUri: string }[]; label: string }

/** One row of the wallet's picture of a route: each token, and who trades it for the next. */
export const describeRoute = ({
  tokens,
  provider: { providerName, providerLogo },
}: {
  /** From the paid to the received one. */
  tokens: Pick<SwapToken, 'symbol' | 'logoURI'>[]
  provider: Provider
}): RouteNode[][] => {
  const nodes = tokens.map(({ symbol, logoURI }) => ({ images: [{ logoImageUri: logoURI }], label: symbol }))
  const trade = { images: [{ logoImageUri: providerLogo }], label: providerName }
  return [nodes.flatMap((node, index) => (index === 0 ? [node] : [trade, node]))]
}
