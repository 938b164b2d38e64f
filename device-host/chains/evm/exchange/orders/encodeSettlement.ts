import { MaxUint256 } from 'ethers'
import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'
import { routerInterface, settlementInterface, tokenInterface } from '../interfaces'
import { places } from '../places'
import { coinInOrders } from './orderForm'
import type { Fill } from './planFill'

const [ofBuying, ofParts] = [1, 2]

/** The call by which the contract takes the owner's tokens, trades them in the pools and pays out all that it got. */
export const encodeSettlement = ({
  order,
  signature,
  fill: { market, hops, sold, bought },
}: {
  order: SwapOrderMessage
  signature: string
  fill: Fill
}): string => {
  const { sellToken, buyToken, kind, partiallyFillable } = order
  const trade = {
    ...order,
    sellTokenIndex: 0,
    buyTokenIndex: 1,
    flags: (kind === 'buy' ? ofBuying : 0) + (partiallyFillable ? ofParts : 0),
    executedAmount: kind === 'sell' ? sold : bought,
    signature,
  }
  const path = [hops[0]?.from, ...hops.map((hop) => hop.to)]
  const name = buyToken === coinInOrders ? 'swapExactTokensForETH' : 'swapExactTokensForTokens'
  const interactions = [
    { target: sellToken, callData: tokenInterface.encodeFunctionData('approve', [market.router, sold]) },
    {
      target: market.router,
      callData: routerInterface.encodeFunctionData(name, [sold, bought, path, places.settlement, MaxUint256]),
    },
  ]
  return settlementInterface.encodeFunctionData('settle', [
    [sellToken, buyToken],
    // Each token's price is the other's amount, so that nothing of the trade is left with the contract.
    [bought, sold],
    [trade],
    [[], interactions.map((interaction) => ({ ...interaction, value: 0 })), []],
  ])
}
