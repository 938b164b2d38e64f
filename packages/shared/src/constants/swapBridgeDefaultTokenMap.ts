/*
 * Keeps the tokens on offer per network, all built while the module loads. Ethereum's three go
 * through one helper that adds the fields they share. The six other networks have empty arrays, so
 * a lookup by their ids still gives a list.
 */
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import { ASSETS_URL } from './buildSettings'

type DefaultToken = SwapPresetToken & { isPopular: boolean }

const { eth, bsc, arbitrum, polygon, sol, avalanche, optimism } = presetNetworksMap

/**
 * An empty contract address is what makes a token native: '' gives `isNative` true for ETH,
 * '0xdac1…' gives false for USDT. `logo` is just a file name, kept out of the result and appended
 * to the network's token folder.
 */
function ethToken({
  logo,
  ...fields
}: Pick<DefaultToken, 'contractAddress' | 'name' | 'symbol' | 'decimals'> & { logo: string }): DefaultToken {
  return {
    ...fields,
    networkId: eth.id,
    isNative: !fields.contractAddress,
    isPopular: true,
    logoURI: `${ASSETS_URL}/server-service-indexer/${eth.id}/tokens/${logo}`,
    networkLogoURI: `${ASSETS_URL}/static/chain/eth.png`,
  }
}

/** By network id: tokens that swap and bridge offer before any are loaded. */
export const swapBridgeDefaultTokenMap: Record<string, DefaultToken[]> = {
  [eth.id]: [
    ethToken({
      contractAddress: '',
      name: 'Ethereum',
      symbol: 'ETH',
      decimals: 18,
      logo: 'address--1721282106924.png',
    }),
    ethToken({
      contractAddress: '0xdac17f958d2ee523a2206206994597c13d831ec7',
      name: 'Tether USD',
      symbol: 'USDT',
      decimals: 6,
      logo: 'address-0xdac17f958d2ee523a2206206994597c13d831ec7-1722246302921.png',
    }),
    ethToken({
      contractAddress: '0xa0b86991c6218b36c1d19d4a2e9eb0ce3606eb48',
      name: 'USD Coin',
      symbol: 'USDC',
      decimals: 6,
      logo: 'address-0xa0b86991c6218b36c1d19d4a2e9eb0ce3606eb48.png',
    }),
  ],
  [bsc.id]: [],
  [arbitrum.id]: [],
  [polygon.id]: [],
  [sol.id]: [],
  [avalanche.id]: [],
  [optimism.id]: [],
}
