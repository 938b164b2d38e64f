/*
 * Offers the coins of the traded chains, opens orders for them and serves the page where an order
 * goes on. The wallet calls openFiatOrder to get the address of that page, the user settles the
 * amount there, and a later call with the same orderId tells what came of it. Calls and page share
 * one set of orders.
 */
import type { FiatToken } from '@shared/types/fiatCrypto'
import { readText } from '../../readFields'
import { nameSimulated } from '../nameSimulated'
import type { StartService } from '../Service'
import { findChain, readAddress, refuse } from '../wallet/readInput'
import { createOrders } from './createOrders'
import { fiatProvider, providerPath, tradedNetworkIds } from './settings'
import { createOrderPage } from './showOrder'

/** Sells the test chains' coins for no money, and buys them back. */
export const startFiat: StartService = (home) => {
  const orders = createOrders(home)
  const traded = home.chains.filter(({ network }) => tradedNetworkIds.includes(network.id))

  return {
    calls: {
      fetchFiatOffer: async ({ input: { networkId }, locale }) => ({
        provider: { ...fiatProvider, name: nameSimulated('provider', locale) },
        tokens: traded
          .filter(({ network }) => !networkId || network.id === networkId)
          .map(({ network: { id, symbol, decimals, logoURI, name } }): FiatToken => {
            const coin = { networkId: id, address: '', isNative: true, symbol, decimals, logoURI, name }
            return { ...coin, canBuy: true, canSell: true }
          }),
      }),
      openFiatOrder: async ({ input, origin = '' }) => {
        // Anything but 'sell' counts as a purchase.
        const type = input.type === 'sell' ? 'sell' : 'buy'
        const chain = findChain({ input, chains: traded })
        if (input.tokenAddress) refuse(`Only ${chain.network.symbol} is traded on ${chain.network.name}`)
        const address = await readAddress({ chain, value: input.accountAddress })
        if (!address) return refuse('accountAddress must be an address')
        const { id: networkId } = chain.network
        // With an orderId nothing is created, and the type and address just read from the input
        // don't change the order that exists.
        const orderId = input.orderId
          ? readText(input, 'orderId')
          : await orders.create({ type, networkId, address })
        const order = (await orders.read(orderId)) ?? refuse('There is no such order')
        const { amount } = order
        // Another site than the wallet's own, whose pages could read the wallet.
        const site = origin.replace('//localhost', '//127.0.0.1')
        // The deposit is given only once a sale has its amount, so the call that creates the order
        // has none. The stored type decides, not that of the input.
        return {
          orderId,
          url: `${site}${providerPath}?order=${orderId}`,
          ...(order.type === 'sell' &&
            amount && { deposit: { address: await orders.findDeposit(orderId, order), amount } }),
        }
      },
    },
    pages: { [providerPath]: createOrderPage({ orders, chains: traded }) },
  }
}
