/*
 * Builds the token record of a network's own coin: the address stays empty, `isNative` marks it.
 */
import type { TokenRecord } from '@shared/types/serverToken'
import type { ServedNetwork } from '../createServedNetwork'

export const nativeTokenOf = ({ id, symbol }: ServedNetwork): TokenRecord => ({
  address: '',
  networkId: id,
  name: symbol,
  symbol,
  decimals: 18,
  logoURI: '',
  isNative: true,
  riskLevel: 1,
})
