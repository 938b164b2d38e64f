import { IMPL_CFX } from '@shared/networks/chainImpls'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** A contract address as its network compares them: hex digits mean the same in both letter cases. */
export function normalizeTokenContractAddress({
  networkId,
  contractAddress = '',
}: {
  networkId: string
  contractAddress?: string
}): string {
  if (networkHelpers.getNetworkImpl({ networkId }) === IMPL_CFX) return contractAddress.toLowerCase()
  return contractAddress.replace(/^0x[0-9a-f]+/i, (hex) => hex.toLowerCase())
}

/** The key of a token in an account's lists. `accountAddress` is the extended public key where there is one. */
export function buildTokenListMapKey({
  networkId,
  accountAddress,
  tokenAddress,
}: {
  networkId: string
  accountAddress: string
  /** Or the token's unique key. */
  tokenAddress: string
}): string {
  return foldEvmCase({ networkId, text: `${networkId}_${accountAddress}_${tokenAddress}` })
}

/** Finds what the server says of a token that belongs to an aggregate token. */
export function buildAggregateTokenConfigKey({
  networkId,
  tokenAddress,
}: {
  networkId: string
  tokenAddress: string
}): string {
  return `${networkId}_${normalizeTokenContractAddress({ networkId, contractAddress: tokenAddress })}`
}

/** The key of an aggregate token. It must have no network of its own. */
export function buildAggregateTokenKey({ commonSymbol = '' }: { commonSymbol?: string }): string {
  return `aggregate_${commonSymbol}`
}
