/*
 * Describes a network's own coin as a token record, with its symbol serving as its name too.
 */
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenRecord } from '@shared/types/serverToken'

export const nativeTokenOf = ({ id, symbol, decimals }: ServerNetwork): TokenRecord => ({
  address: '',
  networkId: id,
  name: symbol,
  symbol,
  decimals,
  logoURI: '',
  isNative: true,
  riskLevel: 1,
})
