/*
 * Opens the earn products once for everybody and gives them out as a single provider. Opening goes
 * in order: the exchange first, then `raiseEarn`, then lending and staking joined into one. Each
 * later question is passed on to the provider whose products name the one asked about.
 */
import type { Earn, EarnProduct, EarnProvider } from '../../Earn'
import type { EvmNetwork } from '../createEvmNetwork'
import type { Keeper } from '../exchange/createKeeper'
import { listEarnTokens } from './earnTokens'
import { createLending } from './lending/createLending'
import { raiseEarn } from './raiseEarn'
import { createStaking } from './staking/createStaking'

/** Each provider answers for its own products. */
const gatherProviders = (providers: EarnProvider[]): EarnProvider => {
  // Goes by the provider's name alone, not by the token. An unknown one throws at once, before
  // there is a promise to reject.
  const find = ({ provider }: EarnProduct): EarnProvider => {
    const found = providers.find(({ products }) => products.some((product) => product.provider === provider))
    if (!found) throw new Error(`${provider} isn't offered here`)
    return found
  }
  return {
    products: providers.flatMap(({ products }) => products),
    readTerms: (product) => find(product).readTerms(product),
    readRates: (product) => find(product).readRates(product),
    readPosition: (asked) => find(asked.product).readPosition(asked),
    listMoves: (asked) => find(asked.product).listMoves(asked),
    findLeave: (params) => find(params.product).findLeave(params),
    describeLeave: (params) => find(params.product).describeLeave(params),
    buildDeposit: (params) => find(params.product).buildDeposit(params),
    buildWithdrawal: (params) => find(params.product).buildWithdrawal(params),
    buildClaim: (params) => find(params.product).buildClaim(params),
  }
}

/** What one earns with stands on the exchange's tokens. */
export const startProducts = ({
  network,
  keeper,
  exchange,
}: {
  network: EvmNetwork
  keeper: Keeper
  exchange: { open: () => Promise<unknown> }
}) => {
  let opening: Promise<Earn> | undefined
  const raise = async () => {
    await exchange.open()
    // A busy node may forget a transaction. The second try sends what is missing.
    await raiseEarn({ node: network.node, keeper }).catch(() => raiseEarn({ node: network.node, keeper }))
    return {
      tokens: listEarnTokens(network),
      ...gatherProviders([createLending({ network }), createStaking({ network, keeper })]),
    }
  }
  const open = () => {
    // Calls that come while it opens share one promise, so the work isn't done twice side by side.
    // The error is thrown on, or they would get `undefined` for the products.
    opening ??= raise().catch((error: unknown) => {
      // The next call tries again.
      opening = undefined
      throw error
    })
    return opening
  }
  // Begins without being asked. A failure here is swallowed because the next `open` starts over.
  void open().catch(() => undefined)
  return { open }
}
