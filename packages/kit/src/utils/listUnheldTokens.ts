/*
 * Finds the tokens of an aggregate asset that the account doesn't hold yet, and ties each to the
 * account that would hold it on its network. The stored aggregate record gives the candidates, and
 * the all-network accounts give the owners.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { findUnheldTokens } from '@shared/tokens/aggregateTokens'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import type { UnheldToken } from '@shared/types/aggregateToken'
import type { AccountToken } from '@shared/types/serverToken'

/** What an asset is on the other networks on which the account could have it. */
export async function listUnheldTokens({
  accountId,
  indexedAccountId,
  aggregateToken,
  held,
}: {
  accountId: string
  indexedAccountId?: string
  aggregateToken: Pick<AccountToken, '$key'>
  held: AccountToken[]
}): Promise<UnheldToken[]> {
  const { serviceAllNetwork, serviceToken, simpleDb } = backgroundApiProxy
  const record = await simpleDb.aggregateToken.getRawData()
  const tokens = findUnheldTokens({ held, all: record?.allAggregateTokenMap?.[aggregateToken.$key]?.tokens })
  // Ends before the accounts are loaded, which only the tokens left over need.
  if (tokens.length === 0) return []
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccounts({
    accountId,
    indexedAccountId,
    networkId: presetNetworksMap.zodoradaz.id,
  })
  const placed = await Promise.all(
    tokens.map(async (token) => {
      const { networkId, address: tokenAddress } = token
      const accounts = accountsInfo.filter((account) => account.networkId === networkId)
      // An entry with a database account wins; failing that, the first one still gives an address,
      // but the token then gets no accountId.
      const owner = accounts.find(({ dbAccount }) => dbAccount) ?? accounts[0]
      if (!owner) return []
      // An empty xpub also falls back to the address, because of the || operator.
      const accountAddress = owner.accountXpub || owner.apiAddress
      return {
        ...token,
        $key: buildTokenListMapKey({ networkId, accountAddress, tokenAddress }),
        accountId: owner.dbAccount && owner.accountId,
        isNative: tokenAddress === (await serviceToken.getNativeTokenAddress({ networkId })),
      }
    }),
  )
  // Removes the empty arrays of tokens without an owner; the single objects stay as they are.
  return placed.flat()
}
