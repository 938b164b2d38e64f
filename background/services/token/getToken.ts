/*
 * Looks up one token by account, network and contract, first in the local store and then through
 * the token service. What is found gets its native flag worked out here, is completed with the
 * user's own symbol or name where one is missing, and is stored if it came from elsewhere. A
 * failed read or request ends as null, so a caller can't tell an unknown token from a source that
 * didn't answer.
 */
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
    // The coin's address is needed even when the token is stored, because the flag below is set
    // anew for stored tokens too.
    const [stored, coinAddress] = await Promise.all([
      localTokens.getToken(query),
      backgroundApi.serviceToken.getNativeTokenAddress({ networkId }),
    ])
    const told = stored ?? (await fetchToken({ ...query, backgroundApi }))
    if (!told) return null
    const found = { ...told, isNative: ['', coinAddress].includes(query.tokenIdOnNetwork) }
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
      // Not awaited, so that a slow or failed write doesn't hold up the answer.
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
  const found = accountId
    ? (await serviceToken.fetchTokensDetails({ accountId, networkId, contractList: [tokenIdOnNetwork] }))[0]
    : await serviceToken.fetchTokenInfoOnly({ networkId, tokenAddress: tokenIdOnNetwork })
  if (!found) return undefined
  const { info } = found
  // Letter case doesn't count: asked for 0xab, an answer for 0xAB stays as it is, while one for
  // 0xcd or without an address gets 0xab written over it.
  const isAsked = !tokenIdOnNetwork || info.address?.toLowerCase() === tokenIdOnNetwork.toLowerCase()
  // Under the name of this one, another one would be paid.
  return isAsked ? info : { ...info, address: tokenIdOnNetwork }
}
