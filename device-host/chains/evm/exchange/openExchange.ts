/*
 * Brings the exchange up and gives the one object through which it is used. The contracts are
 * raised before the order book opens, because the book starts looking for orders to fill at once.
 * Quotes and swaps go to their own functions with the shared network, while placing, cancelling
 * and listing orders go through the book, which stop brings to rest.
 */
import type { Exchange } from '../../Exchange'
import { formatAmount } from '../../formatAmount'
import type { EvmNetwork } from '../createEvmNetwork'
import { reserves } from '../earn/reserves'
import { createTokenMarket } from '../market/createTokenMarket'
import { buildSwap } from './buildSwap'
import type { Keeper } from './createKeeper'
import { findPrices } from './findPrices'
import { findToken } from './findToken'
import { markets, orderProvider } from './markets'
import { createOrderBook } from './orders/createOrderBook'
import { describeOrder } from './orders/describeOrder'
import { createDomain } from './orders/orderForm'
import { quoteOrder } from './orders/quoteOrder'
import { parseTokenAmount } from './parseTokenAmount'
import { quoteSwap } from './quoteSwap'
import { raiseExchange } from './raiseExchange'
import { mustReset, readAllowance } from './readAllowance'
import { readReserves } from './readReserves'
import { exchangeTokens } from './tokens'

/** The exchange of the test chain, once it stands. */
export const openExchange = async ({
  network,
  keeper,
  stateDir,
}: {
  network: EvmNetwork
  keeper: Keeper
  stateDir: string
}): Promise<Exchange> => {
  const { node } = network
  // A busy node may forget a transaction. The second try sends what is missing.
  await raiseExchange({ node, keeper }).catch(() => raiseExchange({ node, keeper }))
  // The domain is part of what is signed: with a different one, the recovered signer would be
  // another address. The book checks signatures with this one, and each listed order carries it
  // for signing a cancellation.
  const domain = createDomain(network.chainId)
  const book = await createOrderBook({ node, keeper, domain, stateDir: `${stateDir}/exchange` })
  return {
    tokens: ['', ...exchangeTokens.map(({ address }) => address)],
    providers: [...markets.map(({ info }) => info), orderProvider],
    fastest: { provider: markets[0].info.provider, router: markets[0].router },
    // Reserves are read anew on each call, so prices follow the pools.
    readPrices: async () => findPrices(await readReserves({ node })),
    receipts: new Map(reserves.map(({ receipt, token }) => [receipt, token])),
    market: createTokenMarket({ network }),
    quoteSwap: (wish) => quoteSwap({ network, wish }),
    buildSwap: (wish) => buildSwap({ network, wish }),
    // The quote learns what open orders still take of a token, so that one approval can cover them
    // along with the new order.
    quoteOrder: (wish) => quoteOrder({ network, wish, readPromised: book.readPromised }),
    placeOrder: book.place,
    cancelOrders: book.cancel,
    listOrders: async (owners) => {
      const orders = await book.list(owners)
      return Promise.all(orders.map((order) => describeOrder({ network, order, domain })))
    },
    readAllowance: async ({ token, owner, spender, amount }) => {
      const [{ decimals }, allowance] = await Promise.all([
        findToken({ network, contract: token }),
        readAllowance({ node, token, owner, spender }),
      ])
      // The amount comes as decimal text in whole tokens, the allowance in smallest units, hence
      // the token's decimals are needed first.
      const isApproved = allowance >= parseTokenAmount({ text: amount, decimals })
      return {
        isApproved,
        allowance: formatAmount({ amount: allowance, decimals }),
        shouldResetApprove: !isApproved && mustReset({ token, allowance }),
      }
    },
    stop: () => book.stop(),
  }
}
