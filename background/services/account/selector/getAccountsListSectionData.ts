/*
 * Lists the accounts of one wallet as a single section. The wallet's id decides between two ways:
 * accounts that stand by themselves are filtered by network, while indexed accounts all stay and
 * get their address on the linked network added. Either way an item carries an id at its top,
 * which callers can use without knowing the kind of item.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { RefilledIndexedAccount } from '@shared/types/refilledRecords'
import type { SingletonAccount } from '../queries/getSingletonAccountsOfWallet'
import { findNetworkAccount } from './findNetworkAccount'

/**
 * No field names the kind of an item. It shows in whether account or indexedAccount is there.
 */
export type AccountsListItem = { id: string } & (
  | {
      indexedAccount: RefilledIndexedAccount
      /** Its account on the network that the list is for, where it has one. */
      linkedAccount?: NetworkAccount
    }
  | { account: SingletonAccount }
)

export type AccountsListSection = { walletId: string; data: AccountsListItem[] }

export type AccountsListQuery = {
  focusedWallet?: string
  /** Of accounts that stand by themselves, only those that work on this network are listed … */
  othersNetworkId?: string
  /** … unless all are wanted. */
  keepAllOtherAccounts?: boolean
  /** The other accounts come with their address on this network. */
  linkedNetworkId?: string
  deriveType: string
}

type Query = AccountsListQuery & { backgroundApi: BackgroundApi; walletId: string }

async function listOtherAccounts({
  backgroundApi: { serviceAccount },
  walletId,
  othersNetworkId: networkId,
  keepAllOtherAccounts,
}: Query): Promise<AccountsListItem[]> {
  const { accounts } = await serviceAccount.getSingletonAccountsOfWallet({
    walletId,
    activeNetworkId: networkId,
  })
  // Without a network, or with the one for all networks, nothing is filtered out.
  const isAnyNetwork = !networkId || networkHelpers.isAllNetwork({ networkId })
  return accounts
    .filter(
      (account) =>
        keepAllOtherAccounts ||
        isAnyNetwork ||
        accountHelpers.isAccountCompatibleWithNetwork({ account, networkId }),
    )
    .map((account) => ({ id: account.id, account }))
}

async function listIndexedAccounts({
  backgroundApi,
  walletId,
  linkedNetworkId: networkId,
  deriveType,
}: Query): Promise<AccountsListItem[]> {
  const { accounts } = await backgroundApi.localDb.getIndexedAccountsOfWallet({ walletId })
  // The lookups run side by side, but the result keeps the order of the accounts. A failed lookup
  // comes back as undefined from findNetworkAccount, so one account without an address doesn't
  // cost the whole list.
  return Promise.all(
    accounts.map(async (indexedAccount) => {
      const { id } = indexedAccount
      const linkedAccount = networkId
        ? await findNetworkAccount({ backgroundApi, networkId, deriveType, indexedAccountId: id })
        : undefined
      return { id, indexedAccount, linkedAccount }
    }),
  )
}

/** The accounts of the focused wallet, in their order. */
export async function getAccountsListSectionData({
  focusedWallet: walletId,
  ...query
}: AccountsListQuery & { backgroundApi: BackgroundApi }): Promise<AccountsListSection[]> {
  if (!walletId) return []
  // Both functions take the same query, and each reads only the network field meant for its kind
  // of account.
  const list = accountHelpers.isOthersWallet({ walletId }) ? listOtherAccounts : listIndexedAccounts
  return [{ walletId, data: await list({ ...query, walletId }) }]
}
