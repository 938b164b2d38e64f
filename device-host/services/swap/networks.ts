import type { ServerSwapNetwork } from '@shared/types/swapNetwork'
import type { ServedChain } from '../../chains/gatherChains'
import { allNetworksId } from '../allNetworksId'
import type { Call } from '../Service'
import { hasBridge } from './bridge/settings'

type Chains = readonly ServedChain[]

const isSwapNetwork = ({ served, chains }: { served: ServedChain; chains: Chains }) =>
  served.hasExchange === true || hasBridge({ served, chains })

/** Those that have an exchange or a bridge, or the one of them that is named. */
export const findSwapNetworks = ({
  networkId = allNetworksId,
  chains,
}: {
  networkId?: unknown
  chains: Chains
}): ServedChain[] =>
  chains.filter(
    (served) =>
      isSwapNetwork({ served, chains }) && (networkId === allNetworksId || networkId === served.network.id),
  )

/** By contract; the empty one is the chain's coin, which bridges take. */
export const listTradedTokens = async (served: ServedChain): Promise<readonly string[]> => {
  const exchange = await (await served.open()).openExchange?.()
  return exchange?.tokens ?? ['']
}

export const fetchSwapNetworks: Call<'fetchSwapNetworks'> = async ({ chains }) =>
  Promise.all(
    findSwapNetworks({ chains }).map(async (served): Promise<ServerSwapNetwork> => {
      const [from, to] = await listTradedTokens(served)
      return {
        networkId: served.network.id,
        defaultSelectToken: [{ from, to }],
        supportSingleSwap: served.hasExchange === true,
        supportLimit: served.hasExchange === true,
        supportCrossChainSwap: hasBridge({ served, chains }),
      }
    }),
  )

/** In coins. A few transactions cost far less on a test chain. */
const reserveGas = '0.01'

export const fetchSwapNativeTokenConfig: Call<'fetchSwapNativeTokenConfig'> = async ({
  input: { networkId },
}) => ({ networkId: String(networkId), reserveGas })

export const checkSwapSupport: Call<'checkSwapSupport'> = async ({ chains, input: { networkId } }) => [
  { networkId: String(networkId), isSupportSwap: findSwapNetworks({ chains, networkId }).length > 0 },
]
