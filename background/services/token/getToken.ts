import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { mergeTokenMetadataWithCustomDataSync } from './mergeTokenMetadataWithCustomData'

type TokenOfAccount = {
  /** Empty for nobody's. */
  accountId: string
  networkId: string
  /** Empty for the native coin. */
  tokenIdOnNetwork: string
}

/** A token as this device knows it or else the server or the node. Null when nobody does; it never fails. */
export async function getToken({
  backgroundApi,
  ...query
}: TokenOfAccount & { backgroundApi: BackgroundApi }): Promise<TokenInfo | null> {
  const { accountId, networkId } = query
  const { localTokens, customTokens } = backgroundApi.simpleDb
  try {
    const stored = await localTokens.getToken(query)
    const found = stored ?? (await fetchToken({ ...query, backgroundApi }))
    if (!found) return null
    const isNamed = Boolean(found.symbol && found.name)
    const token =
      isNamed || !accountId
        ? found
        : mergeTokenMetadataWithCustomDataSync({
            token: found,
            customTokens: await customTokens.getCustomTokens({ accountId, networkId }),
            networkId,
          })
    if (!stored) {
      void runAndLogFailure('A token could not be stored', () =>
        localTokens.updateTokens({ networkId, tokens: [token] }),
      )
    }
    return token
  } catch {
    return null
  }
}

async function fetchToken({
  backgroundApi: { serviceToken },
  accountId,
  networkId,
  tokenIdOnNetwork,
}: TokenOfAccount & { backgroundApi: BackgroundApi }): Promise<TokenInfo | undefined> {
  if (!accountId) {
    return (await serviceToken.fetchTokenInfoOnly({ networkId, tokenAddress: tokenIdOnNetwork }))?.info
  }
  const contractList = [tokenIdOnNetwork]
  return (await serviceToken.fetchTokensDetails({ accountId, networkId, contractList }))[0]?.info
}
