import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import { sortTokensCommon } from '@shared/tokens/sortTokens'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import type { AccountToken } from '@shared/types/serverToken'
import type { TokenTab } from './TokenTab'

export type TokenDetailsParams = ModalAssetDetailParamList[EModalAssetDetailRoutes.TokenDetails]

type Owner = { id: string; address: string }

const nobody: Owner = { id: '', address: '' }

async function findOwner({
  params,
  networkId,
}: {
  params: TokenDetailsParams
  networkId: string
}): Promise<Owner> {
  const { walletId, accountId, accountAddress = '', indexedAccountId = '' } = params
  if (accountHelpers.isOthersWallet({ walletId })) return { id: accountId, address: accountAddress }
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  const deriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
  const query = { indexedAccountIds: [indexedAccountId], networkId, deriveType }
  const { accounts } = await serviceAccount
    .getAccountsByIndexedAccounts(query)
    .catch(() => ({ accounts: [] }))
  return accounts[0] ?? nobody
}

/** What an asset of several networks is on each of them, the most valuable first. */
export async function loadAggregateTabs(params: TokenDetailsParams): Promise<TokenTab[]> {
  const { accountId, walletId, tokenInfo, aggregateTokens: known = [], tokenMap } = params
  const { serviceNetwork, simpleDb } = backgroundApiProxy
  const [record, { unavailableItems }] = await Promise.all([
    simpleDb.aggregateToken.getRawData(),
    serviceNetwork.getChainSelectorNetworksCompatibleWithAccountId({ accountId, walletId }),
  ])
  const unavailableIds = new Set(unavailableItems.map(({ id }) => id))
  const configured = record?.allAggregateTokenMap?.[tokenInfo.$key]?.tokens ?? known

  const toEntry = async ({
    networkId,
    address,
    ...names
  }: (typeof configured)[number]): Promise<AccountToken> => {
    const [owner, network] = await Promise.all([
      findOwner({ params, networkId }),
      serviceNetwork.getNetworkSafe({ networkId }),
    ])
    const networkName = network?.name ?? ''
    const held = known.find((token) => token.networkId === networkId && token.address === address)
    if (held) return { ...held, networkName, accountId: held.accountId || owner.id }
    const $key = buildTokenListMapKey({ networkId, accountAddress: owner.address, tokenAddress: address })
    const place = { networkId, address, networkName, accountId: owner.id }
    return { ...tokenInfo, isAggregateToken: false, ...names, ...place, $key }
  }
  const entries = await Promise.all(
    configured.filter(({ networkId }) => networkId && !unavailableIds.has(networkId)).map(toEntry),
  )
  const sorted = sortTokensCommon({ tokens: entries, tokenListMap: tokenMap })
  const unique = [...new Map(sorted.toReversed().map((token) => [token.$key, token])).values()].toReversed()
  const countOn = (networkId: string) => unique.filter((token) => token.networkId === networkId).length
  return unique.map((token) => ({
    // A bridged and an own token may stand on one network.
    name: [token.networkName, countOn(token.networkId) > 1 && token.symbol].filter(Boolean).join(' · '),
    accountId: token.accountId ?? '',
    networkId: token.networkId,
    token,
  }))
}
