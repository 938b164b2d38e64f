/*
 * Tells whether a token is the exchange's own dollar, by network and contract address, which
 * decides between a direct payment and a swap.
 */
import { PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'

const dollar = { networkId: PERPS_NETWORK_ID, contractAddress: USDC_TOKEN_INFO.address }

/** What the exchange takes as it is. */
export const isPerpsDollar = (token: SwapToken | undefined): boolean =>
  equalTokenNoCaseSensitive({ token1: token, token2: dollar })
