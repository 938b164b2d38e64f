import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { normalizeTokenContractAddress } from './tokenKeys'

/** Tells followed tokens apart: an address may have several spellings, and stand on several networks. */
export const getWatchListKey = ({
  chainId,
  contractAddress,
}: Pick<MarketWatchListItemV2, 'chainId' | 'contractAddress'>): string =>
  `${chainId}:${normalizeTokenContractAddress({ networkId: chainId, contractAddress })}`
