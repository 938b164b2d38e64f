/*
 * Reads the NFTs of a home account, either from what is stored locally or from the service. Both
 * ways first resolve the account into accounts on single networks and keep those whose NFTs can be
 * told, then build lists keyed by account and network. The shared keys let a caller lay fresh
 * lists over known ones, network by network.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { listTokenAccounts, type TokenAccount } from '@kit/hooks/homeAccount/listTokenAccounts'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { collectPages } from '@shared/helpers/collectPages'
import { buildNftId } from '@shared/nfts/nftIds'
import type { AccountNft } from '@shared/types/nftDetails'

/** By account and network. */
export type NftLists = Record<string, AccountNft[]>

const { serviceNetwork, serviceNFT } = backgroundApiProxy
const keyOf = accountHelpers.buildAccountValueKey

/** The accounts on single networks whose NFTs the wallet server can tell, and the networks where nobody can. */
async function listNftAccounts(
  account: HomeAccount,
): Promise<{ accounts: TokenAccount[]; untoldNetworkIds: string[] }> {
  // `Promise.all` keeps the order, so results are matched by index. `settings` goes with `all`,
  // but `isCustom` goes with the shorter `withNfts`, and the two must not be mixed up.
  const all = await listTokenAccounts(account)
  const settings = await Promise.all(all.map((one) => serviceNetwork.getVaultSettings(one)))
  const withNfts = all.filter((_, index) => settings[index]?.NFTEnabled)
  const isCustom = await Promise.all(withNfts.map((one) => serviceNetwork.isCustomNetwork(one)))
  return {
    accounts: withNfts.filter((_, index) => !isCustom[index]),
    untoldNetworkIds: withNfts.filter((_, index) => isCustom[index]).map(({ networkId }) => networkId),
  }
}

/** What was shown last. */
export async function readKnownNfts(account: HomeAccount): Promise<NftLists> {
  const { accounts } = await listNftAccounts(account)
  const lists = accounts.map(async (one) => [keyOf(one), await serviceNFT.getAccountLocalNFTs(one)] as const)
  return Object.fromEntries(await Promise.all(lists))
}

/**
 * Follows the cursor from page to page and hands over the first page early, before the whole list
 * is returned.
 */
async function fetchAllPages({
  accountId,
  networkId,
  dbAccount,
  isManualRefresh,
  onFirstPage,
}: TokenAccount & {
  isManualRefresh: boolean
  onFirstPage: (nfts: AccountNft[]) => void
}): Promise<AccountNft[]> {
  return collectPages({
    fetchPage: async (cursor?: string) => {
      const query = { accountId, networkId, dbAccount, isManualRefresh, cursor }
      // The first call has no cursor, so only that page is fetched with `saveToLocal` set. Later
      // pages don't ask to be saved.
      const { data, next } = await serviceNFT.fetchAccountNFTs({ ...query, saveToLocal: !cursor })
      if (!cursor) onFirstPage(data)
      return { items: data, next }
    },
    keyOf: buildNftId,
  })
}

/** What the networks say now. Those that don't answer are left out. */
export async function fetchNfts({
  account,
  isManualRefresh,
  onFirstPage,
}: {
  account: HomeAccount
  isManualRefresh: boolean
  /** Anybody can send thousands of NFTs, which take their time. */
  onFirstPage: (lists: NftLists) => void
}): Promise<{ lists: NftLists; hasFailed: boolean; untoldNetworkIds: string[] }> {
  const { accounts, untoldNetworkIds } = await listNftAccounts(account)
  // `allSettled` keeps one failing network from discarding the answers of the others.
  const answers = await Promise.allSettled(
    accounts.map((one) =>
      fetchAllPages({ ...one, isManualRefresh, onFirstPage: (nfts) => onFirstPage({ [keyOf(one)]: nfts }) }),
    ),
  )
  // The index in `answers` is also the index in `accounts`. With 3 accounts of which the second
  // fails, `told` has 2 entries, and 2 < 3 sets `hasFailed`. With no accounts, 0 < 0 reports no
  // failure.
  const told = answers.flatMap((answer, at) =>
    answer.status === 'fulfilled' ? [[keyOf(accounts[at]), answer.value] as const] : [],
  )
  return { lists: Object.fromEntries(told), hasFailed: told.length < answers.length, untoldNetworkIds }
}
