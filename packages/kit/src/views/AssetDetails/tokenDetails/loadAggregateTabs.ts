/*
 * Turns an aggregate token into tabs, those for held tokens ahead of those for unheld ones. The
 * networks are looked up in one call for all tokens, and the names are built last, since telling
 * two tokens on one network apart takes the full list.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { listUnheldTokens } from '@kit/utils/listUnheldTokens'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import { sortTokensByOrder, sortTokensCommon } from '@shared/tokens/sortTokens'
import type { UnheldToken } from '@shared/types/aggregateToken'
import type { AnyTokenTab } from './TokenTab'

export type TokenDetailsParams = ModalAssetDetailParamList[EModalAssetDetailRoutes.TokenDetails]

/** What an asset of several networks is on each of them, the most valuable first. */
export async function loadAggregateTabs({
  accountId,
  indexedAccountId,
  tokenInfo: aggregateToken,
  aggregateTokens: held = [],
  tokenMap,
}: TokenDetailsParams): Promise<AnyTokenTab[]> {
  // What the account has is shown in any case.
  const unheld = await listUnheldTokens({ accountId, indexedAccountId, aggregateToken, held }).catch(() => [])
  // The two lists are sorted apart and then joined, so no unheld token comes before a held one.
  const tokens = [
    ...sortTokensCommon({ tokens: held, tokenListMap: tokenMap }),
    ...sortTokensByOrder({ tokens: unheld }),
  ]
  const networkIds = tokens.map(({ networkId }) => networkId)
  const { networks } = await backgroundApiProxy.serviceNetwork.getNetworksByIds({ networkIds })
  const nameOf = (networkId: string) => networks.find(({ id }) => id === networkId)?.name
  // A bridged and an own token may stand on one network.
  const tellApart = ({ networkId, symbol, address }: UnheldToken) => {
    // With USDX and USDX.e on Polygon the symbols are enough: 'Polygon · USDX.e'. Two tokens
    // called USDX get their shortened addresses instead. A token alone on its network adds nothing
    // to the network's name.
    const there = tokens.filter((token) => token.networkId === networkId)
    if (there.length < 2) return undefined
    const namesakes = there.filter((token) => token.symbol === symbol)
    return namesakes.length > 1 && address ? accountHelpers.shortenAddress({ address }) : symbol
  }
  return tokens.map((token) => ({
    name: [nameOf(token.networkId), tellApart(token)].filter(Boolean).join(' · '),
    accountId: token.accountId ?? '',
    networkId: token.networkId,
    token,
  }))
}
