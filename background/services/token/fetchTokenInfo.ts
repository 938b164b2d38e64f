import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { TokenDetail } from '@shared/types/serverToken'

export type TokenQuery = { networkId: string; tokenAddress: string }
type WithBackground = TokenQuery & { backgroundApi: BackgroundApi }

/** What the wallet server knows of a token, without any account. */
export async function fetchTokenInfoFromServer({
  backgroundApi: { callServer },
  networkId,
  tokenAddress,
}: WithBackground): Promise<TokenDetail | undefined> {
  return (await callServer('fetchTokenDetails', { networkId, contractList: [tokenAddress] }))[0]
}

/** What the network's own node knows of it; nothing when it can't tell. */
export async function fetchTokenInfoFromNode({
  networkId,
  tokenAddress,
}: TokenQuery): Promise<TokenDetail | undefined> {
  try {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return (await vault.fetchTokenDetails({ networkId, contractList: [tokenAddress] })).data.data[0]
  } catch {
    return undefined
  }
}
