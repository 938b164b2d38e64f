import BigNumber from 'bignumber.js'
import type { TokenDetail } from '@shared/types/serverToken'
import type { SwapToken } from '@shared/types/swapToken'
import type { ServedChain } from '../../chains/gatherChains'
import type { ChainAccount } from '../../chains/LocalChain'
import { readPrices } from '../readPrices'
import type { TokenPrices } from '../readPrices'

const toSwapToken = ({
  detail: { info, balanceParsed },
  prices,
  networkLogoURI,
}: {
  detail: TokenDetail
  prices: TokenPrices
  networkLogoURI: string
}): SwapToken => {
  const price = prices.get(info.address)
  return {
    networkId: info.networkId,
    contractAddress: info.address,
    symbol: info.symbol,
    name: info.name,
    decimals: info.decimals,
    isNative: info.isNative,
    logoURI: info.logoURI,
    networkLogoURI,
    price: price?.toFixed(),
    ...(balanceParsed !== undefined && {
      balanceParsed,
      fiatValue: price && new BigNumber(balanceParsed).times(price).toFixed(),
    }),
  }
}

/** Those of the contracts that are tokens, with what the account has of them. The empty one is the chain's coin. */
export const describeTokens = async ({
  served,
  contracts,
  account,
  currency,
}: {
  served: ServedChain
  contracts: string[]
  account?: ChainAccount
  currency?: string
}): Promise<SwapToken[]> => {
  const chain = await served.open()
  const [details, prices] = await Promise.all([
    chain.readTokens({ contracts, account }),
    readPrices({ chain, currency }),
  ])
  const networkLogoURI = served.network.logoURI
  return details.map((detail) => toSwapToken({ detail, prices, networkLogoURI }))
}
