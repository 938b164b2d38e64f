import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** Which token a product takes is the app's own word: by a server's, coins would be paid where dollars were typed. */
export async function readProductToken({
  backgroundApi: { serviceStaking, serviceToken },
  networkId,
  provider,
  symbol,
  info,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  provider: string
  symbol: string
  /** As the server tells it. */
  info: TokenInfo
}): Promise<TokenInfo> {
  const offer = await serviceStaking.getStakingConfigs({ networkId, provider, symbol })
  // Nothing is built for what the app doesn't offer.
  if (!offer) return info
  const { tokenAddress: address } = offer
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const [known, coinAddress] = await Promise.all([
    vault.getToken(address),
    serviceToken.getNativeTokenAddress({ networkId }),
  ])
  const { decimals } = known ?? info
  return { ...info, address, symbol: known?.symbol || symbol, decimals, isNative: address === coinAddress }
}
