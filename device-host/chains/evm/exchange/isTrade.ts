import { routerInterface, wrappedCoinInterface } from './interfaces'
import { markets } from './markets'
import { places } from './places'

const tradingCalls = new Map(
  markets.map(({ router }) => [
    router,
    ['swapExactETHForTokens', 'swapExactTokensForETH', 'swapExactTokensForTokens'].map(
      (name) => routerInterface.getFunction(name)?.selector,
    ),
  ]),
).set(
  places.wrappedCoin,
  ['deposit', 'withdraw'].map((name) => wrappedCoinInterface.getFunction(name)?.selector),
)

/** Whether a call is what the exchange builds to trade one token for another. */
export const isTrade = ({ to, data }: { to: string; data: string }): boolean =>
  tradingCalls.get(to)?.includes(data.slice(0, 10)) ?? false
