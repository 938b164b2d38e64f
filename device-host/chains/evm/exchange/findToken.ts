/*
 * Turns a contract address into a token record, and that record into the form in which swaps and
 * orders show it. An empty address gives the chain's coin, a listed one is answered from the
 * exchange's own table, and the node is asked about the rest.
 */
import type { SwapToken } from '@shared/types/swapToken'
import type { TokenRecord } from '@shared/types/serverToken'
import { ServerError } from '../../../services/ServerError'
import { nativeTokenOf } from '../../nativeTokenOf'
import type { EvmNetwork } from '../createEvmNetwork'
import { readTokens } from '../readTokens'
import type { Prices } from './findPrices'
import { exchangeTokens } from './tokens'

export type TradedTokens = { from: TokenRecord; to: TokenRecord }

/** The chain's coin has no contract. Only what the exchange doesn't deal in costs a question to the node. */
export const findToken = async ({
  network,
  contract,
}: {
  network: EvmNetwork
  contract: string
}): Promise<TokenRecord> => {
  if (!contract) return nativeTokenOf(network)
  // The comparison is exact: an address in another letter case than the table's goes on to the
  // node.
  const known = exchangeTokens.find(({ address }) => address === contract)
  if (known) return { ...known, networkId: network.id, isNative: false, riskLevel: 0, type: 'ERC20' }
  const [found] = await readTokens({ network, contracts: [contract] })
  if (found) return found
  throw new ServerError({ code: 404, message: `There is no token at ${contract}` })
}

/**
 * Without prices, or for a token that has none, the price stays undefined rather than zero.
 */
export const toSwapToken = ({ token, prices }: { token: TokenRecord; prices?: Prices }): SwapToken => ({
  networkId: token.networkId,
  contractAddress: token.address,
  symbol: token.symbol,
  name: token.name,
  decimals: token.decimals,
  isNative: token.isNative,
  logoURI: token.logoURI,
  networkLogoURI: '',
  price: prices?.get(token.address)?.toFixed(),
})
