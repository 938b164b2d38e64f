/*
 * Answers which networks have a market, and what a client needs to set its market page up. Both
 * calls share one list of networks, so they agree on order and index. The recommended tokens are
 * simply those traded on any of these chains.
 */
import type { MarketNetwork } from '@shared/types/marketToken'
import type { Call, CallContext } from '../Service'
import { listTradedTokens } from './listMarkets'

/**
 * The index is given after filtering, so it has no gaps.
 */
const listNetworks = ({ chains }: Pick<CallContext, 'chains'>): MarketNetwork[] =>
  chains
    .filter(({ hasExchange }) => hasExchange)
    .map(({ network: { id, name, logoURI } }, index) => ({ networkId: id, index, name, logoUrl: logoURI }))

export const fetchMarketNetworks: Call<'fetchMarketNetworks'> = async (context) => listNetworks(context)

export const fetchMarketBasicConfig: Call<'fetchMarketBasicConfig'> = async (context) => {
  const tokens = await listTradedTokens(context)
  return {
    networkList: listNetworks(context),
    recommendTokens: tokens.map(({ networkId, address, isNative, name, symbol, logoUrl }) => ({
      chainId: networkId,
      contractAddress: address,
      isNative,
      name,
      symbol,
      logoUrl,
    })),
    minLiquidity: 5000,
    refreshInterval: 5,
  }
}
