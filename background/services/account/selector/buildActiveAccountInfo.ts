import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DeriveInfoItem } from '@background/services/network/deriveTypes/buildDeriveInfoItems'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type {
  RefilledAccount,
  RefilledDevice,
  RefilledIndexedAccount,
  RefilledWallet,
} from '@shared/types/refilledRecords'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { findNetworkAccount } from './findNetworkAccount'
import { getGlobalDeriveType } from './globalDeriveTypes'

/** What a slot's choice stands for. What doesn't exist, or not any more, is missing. */
export type ActiveAccountInfo = {
  /** False until a choice was resolved for the first time. */
  ready: boolean
  /** On the chosen network. */
  account?: NetworkAccount
  /** As it is stored. The account that stands for all networks isn't. */
  dbAccount?: RefilledAccount
  indexedAccount?: RefilledIndexedAccount
  accountName: string
  wallet?: RefilledWallet
  /** The account stands by itself: it is imported, watch-only or external. */
  isOthersWallet: boolean
  device?: RefilledDevice
  network?: ServerNetwork
  vaultSettings?: VaultSettings
  deriveType: string
  deriveInfo?: AccountDeriveInfo
  /** All that the network offers. */
  deriveInfoItems: DeriveInfoItem[]
}

type Background = { backgroundApi: BackgroundApi }
type Choice = { selectedAccount: SelectedAccount }

/** A choice may have kept the address type of another network. */
async function chooseDeriveType({
  deriveInfoItems,
  ...choice
}: Background & Choice & Pick<ActiveAccountInfo, 'deriveInfoItems'>): Promise<string> {
  const { walletId, deriveType = '' } = choice.selectedAccount
  if (accountHelpers.isOthersWallet({ walletId })) return 'default'
  if (deriveInfoItems.some(({ value }) => value === deriveType)) return deriveType
  return (await getGlobalDeriveType(choice)) ?? 'default'
}

export async function buildActiveAccountInfo({
  backgroundApi,
  selectedAccount,
}: Background & Choice): Promise<Choice & { activeAccount: ActiveAccountInfo }> {
  const { localDb, serviceNetwork } = backgroundApi
  const { walletId = '', indexedAccountId, othersWalletAccountId, networkId = '' } = selectedAccount
  const [wallet, indexedAccount, network] = await Promise.all([
    localDb.getWalletSafe({ walletId }),
    indexedAccountId ? localDb.getIndexedAccountSafe({ id: indexedAccountId }) : undefined,
    serviceNetwork.getNetworkSafe({ networkId }),
  ])
  const deriveInfoItems = network ? await serviceNetwork.getDeriveInfoItemsOfNetwork({ networkId }) : []
  const deriveType = await chooseDeriveType({ backgroundApi, selectedAccount, deriveInfoItems })
  const account = network
    ? await findNetworkAccount({
        backgroundApi,
        networkId,
        deriveType,
        accountId: othersWalletAccountId,
        indexedAccountId: indexedAccount?.id,
      })
    : undefined
  // The app may have ended before it knew the address as the user's own.
  if (account) void localDb.saveAccountAddresses({ networkId, account })
  const accountId = othersWalletAccountId ?? account?.id
  const dbAccount = accountId ? await localDb.getAccountSafe({ accountId }) : undefined
  return {
    selectedAccount,
    activeAccount: {
      ready: true,
      account,
      dbAccount,
      indexedAccount,
      accountName: indexedAccount?.name ?? dbAccount?.name ?? '',
      wallet,
      isOthersWallet: accountHelpers.isOthersWallet({ walletId }),
      device: wallet?.associatedDeviceInfo,
      network,
      vaultSettings: network ? await serviceNetwork.getVaultSettings({ networkId }) : undefined,
      deriveType,
      deriveInfo: deriveInfoItems.find(({ value }) => value === deriveType)?.item,
      deriveInfoItems,
    },
  }
}
