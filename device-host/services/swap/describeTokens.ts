import type { TokenDetail } from '@shared/types/serverToken'
import type { SwapToken } from '@shared/types/swapToken'
import type { ServedChain } from '../../chains/gatherChains'
import type { ChainAccount } from '../../chains/LocalChain'
import { readPrices, withPrice } from '../readPrices'

const toSwapToken = ({
  detail: { info, price, balanceParsed, fiatValue },
  networkLogoURI,
}: {
  detail: TokenDetail
  networkLogoURI: string
}): SwapToken => ({
  networkId: info.networkId,
  contractAddress: info.address,
  symbol: info.symbol,
  name: info.name,
  decimals: info.decimals,
  isNative: info.isNative,
  logoURI: info.logoURI,
  networkLogoURI,
  // Without a price, its value isn't 0 but unknown.
  ...(price !== '0' && { price, fiatValue }),
  balanceParsed,
})

/** Those of the contracts that are tokens, with what the account has of them. The empty one is the chain's coin. */
export const describeTokens = async ({
  served,
  chains,
  contracts,
  account,
  currency,
}: {
  served: ServedChain
  chains: readonly ServedChain[]
  contracts: string[]
  account?: ChainAccount
  currency?: string
}): Promise<SwapToken[]> => {
  const chain = await served.open()
  const [details, prices] = await Promise.all([
    chain.readTokens({ contracts, account }),
    readPrices({ served, chains, currency }),
  ])
  const networkLogoURI = served.network.logoURI
  return details.map((detail) => toSwapToken({ detail: withPrice({ detail, prices }), networkLogoURI }))
}
