/*
 * Tells whether a network offers quick swaps and, if it does, with which provider, spender and
 * tokens, all taken from its exchange.
 */
import type { SpeedSwapConfig } from '@shared/types/swapRequests'
import type { Call } from '../Service'
import { describeTokens } from './describeTokens'
import { openExchange } from './readInput'

/**
 * The whole answer where there is no exchange, and the source of the remaining settings, such as
 * the slippage of 0.5, where there is one.
 */
const nothing: SpeedSwapConfig = {
  provider: '',
  speedConfig: { slippage: 0.5, spenderAddress: '', defaultTokens: [], swapMevNetConfig: [] },
  supportSpeedSwap: false,
}

/** The first provider does it, as the one with the deepest pools. */
export const fetchSpeedSwapConfig: Call<'fetchSpeedSwapConfig'> = async (context) => {
  const { input, chains, currency } = context
  // Decided before the exchange is opened, so an unsupported or unknown network gets an answer,
  // not an error.
  if (!chains.some(({ network, hasExchange }) => network.id === input.networkId && hasExchange))
    return nothing
  const { served, exchange } = await openExchange(context)
  const defaultTokens = await describeTokens({ served, chains, contracts: [...exchange.tokens], currency })
  const { provider, router: spenderAddress } = exchange.fastest
  return {
    provider,
    speedConfig: { ...nothing.speedConfig, spenderAddress, defaultTokens },
    supportSpeedSwap: true,
  }
}
