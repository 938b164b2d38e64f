import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { ECheckAmountActionType } from '@shared/enums/earn'
import type { TokenInfo } from '@shared/types/tokenInfo'

/**
 * The token that an order lets its provider take, as the app itself knows it: the provider's server could give another one
 * this one's name, or other decimals. Nothing where it isn't the one to be deposited, or where a withdrawal takes just that.
 */
export async function findAllowedToken({
  backgroundApi: { serviceStaking, serviceToken },
  accountId,
  networkId,
  provider,
  symbol,
  action,
  tokenAddress,
  spender,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  provider: string
  symbol: string
  action: ECheckAmountActionType
  tokenAddress: string
  /** The provider, by the server's word. Throws where that is a person. */
  spender: string
}): Promise<TokenInfo | undefined> {
  const offer = await serviceStaking.getStakingConfigs({ networkId, provider, symbol })
  const isDeposit = action === ECheckAmountActionType.STAKING
  const isDeposited = offer?.tokenAddress.toLowerCase() === tokenAddress.toLowerCase()
  if (isDeposit !== isDeposited) return undefined
  await (await vaultFactory.getChainOnlyVault({ networkId })).checkSpender(spender)
  const token = await serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork: tokenAddress })
  return token ?? undefined
}
