/*
 * Reads single values out of the market's config and puts defaults where it has none.
 */
import type { MarketBasicConfig } from '@shared/types/marketToken'

const defaultMinLiquidity = 5000
/** Seconds. */
const defaultRefreshInterval = 5

type Config = MarketBasicConfig | undefined

/** The first as received, whatever their order on the page. */
export const getDefaultNetworkId = (config: Config) => config?.networkList[0]?.networkId
/**
 * Because of ||, a received 0 also becomes 5000.
 */
export const getMinLiquidity = (config: Config) => config?.minLiquidity || defaultMinLiquidity
export const getRefreshInterval = (config: Config) => config?.refreshInterval || defaultRefreshInterval

/**
 * Kept outside the getters, so that a missing config gives the same array on each render and memos
 * depending on it hold.
 */
const noNetworks: MarketBasicConfig['networkList'] = []
const noTokens: MarketBasicConfig['recommendTokens'] = []
export const getNetworkList = (config: Config) => config?.networkList ?? noNetworks
export const getRecommendedTokens = (config: Config) => config?.recommendTokens ?? noTokens

/**
 * 5000 becomes 5K, 1500 becomes 1.5K, and 999 stays 999.
 */
export const formatLiquidityValue = (value: number): string =>
  value >= 1000 ? `${value / 1000}K` : String(value)
