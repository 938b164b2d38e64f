/*
 * Gathers in one result what a list of accounts shows: the sections, the focused wallet with its
 * device, the known values and one setting of the selected network. Sections, wallet and settings
 * are fetched side by side. The values have to wait for the sections, because they are asked for
 * by the ids found there.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type {
  AccountValue,
  AllNetworkAccountValue,
} from '@background/dbs/simple/entities/SimpleDbEntityAccountValue'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { AccountsListQuery, AccountsListSection } from './getAccountsListSectionData'
import type { FocusedWalletInfo } from './getFocusedWalletInfo'

type AccountsListData = {
  sectionData: AccountsListSection[]
  focusedWalletInfo: FocusedWalletInfo | undefined
  /** Over all sections. */
  accountsCount: number
  /** What is known of the listed accounts; by network, unless they stand by themselves. */
  accountsValue: (AccountValue | AllNetworkAccountValue)[]
  mergeDeriveAssetsEnabled: boolean
}

/** All that the selector's list of accounts shows. */
export async function buildAccountsListData({
  backgroundApi: { serviceAccountProfile, serviceAccountSelector, serviceNetwork },
  selectedNetworkId: networkId,
  ...query
}: AccountsListQuery & {
  backgroundApi: BackgroundApi
  selectedNetworkId?: string
}): Promise<AccountsListData> {
  const { focusedWallet, othersNetworkId, linkedNetworkId, deriveType } = query
  defaultLogger.accountSelector.perf.buildAccountSelectorAccountsListData({
    focusedWallet,
    othersNetworkId,
    linkedNetworkId,
    deriveType,
  })
  // The query goes on without selectedNetworkId, which was taken out above and serves the vault
  // settings alone. If one of the three rejects, the whole call does.
  const [sectionData, focusedWalletInfo, vaultSettings] = await Promise.all([
    serviceAccountSelector.getAccountSelectorAccountsListSectionData(query),
    serviceAccountSelector.getFocusedWalletInfo({ focusedWallet }),
    networkId ? serviceNetwork.getVaultSettings({ networkId }) : undefined,
  ])
  const accounts = sectionData.flatMap(({ data }) => data).map(({ id: accountId }) => ({ accountId }))
  // Under a wallet of indexed accounts the ids are those of indexed accounts, such as hd-1--0, and
  // their values are looked up over all networks.
  const values = accountHelpers.isOthersWallet({ walletId: focusedWallet })
    ? serviceAccountProfile.getAccountsValue({ accounts })
    : serviceAccountProfile.getAllNetworkAccountsValue({ accounts })
  // Values that can't be read become an empty list, so the accounts still show. The count comes
  // from the sections: three accounts with one known value give 3.
  return {
    sectionData,
    focusedWalletInfo,
    accountsCount: accounts.length,
    accountsValue: await values.catch(() => []),
    mergeDeriveAssetsEnabled: vaultSettings?.mergeDeriveAssetsEnabled ?? false,
  }
}
