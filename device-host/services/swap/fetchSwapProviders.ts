/*
 * Lists who can carry out a swap and on which networks. An exchange's providers are listed once
 * per network, whereas the bridge is a single entry naming all the networks it serves, and is left
 * out when there are none.
 */
import type { Call } from '../Service'
import { bridgeProvider, hasBridge } from './bridge/settings'
import { openExchange } from './readInput'

export const fetchSwapProviders: Call<'fetchSwapProviders'> = async ({ chains }) => {
  const swap = chains
    .filter(({ hasExchange }) => hasExchange)
    .map(async ({ network: { id: networkId } }) => {
      const { exchange } = await openExchange({ input: { networkId }, chains })
      return exchange.providers.map((provider) => ({ ...provider, networkIds: [networkId] }))
    })
  const bridged = chains.filter((served) => hasBridge({ served, chains })).map(({ network }) => network.id)
  return {
    swap: (await Promise.all(swap)).flat(),
    bridge: bridged.length > 0 ? [{ ...bridgeProvider, networkIds: bridged }] : [],
  }
}
