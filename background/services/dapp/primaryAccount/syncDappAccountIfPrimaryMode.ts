import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { checkIsAligning } from './alignPrimaryAccountToHomeAccount'

const homeSlot = { sceneName: EAccountSelectorSceneName.home, num: 0 }

/**
 * Gives a site another account, and then the home screen. Whatever the site asks meanwhile, it would be given the home
 * screen's account of until now.
 */
export async function changeAheadOfHome({
  backgroundApi: { serviceDApp },
  origin,
  storageType,
  change,
}: {
  backgroundApi: BackgroundApi
  origin: string
  storageType: DappConnectionStorageType
  change: () => Promise<void>
}): Promise<void> {
  // Sites elsewhere don't follow, and one that can't be reached would keep the others from it.
  if (storageType === 'walletConnect') return change()
  serviceDApp.isAlignPrimaryAccountProcessing = true
  try {
    await change()
    await runAndLogFailure('The home screen could not follow a site', () =>
      serviceDApp.syncDappAccountIfPrimaryMode({ origin }),
    )
  } finally {
    serviceDApp.isAlignPrimaryAccountProcessing = false
  }
}

/** The home screen goes to the account that a site was just connected with. */
export async function syncDappAccountIfPrimaryMode({
  backgroundApi: { serviceDApp, simpleDb },
  origin,
}: {
  backgroundApi: BackgroundApi
  origin: string
}): Promise<void> {
  if (!(await checkIsAligning())) return
  const dAppAccountInfos = await simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin)
  const selectedAccount = await serviceDApp.buildHomeSelectedAccountByDappAccount({ dAppAccountInfos })
  if (!selectedAccount) return
  await simpleDb.accountSelector.saveSelectedAccount({ ...homeSlot, selectedAccount })
  appEventBus.emit(EAppEventBusNames.SyncDappAccountToHomeAccount, { selectedAccount })
  // The home screen finds it stored already, and so doesn't tell the swap page.
  appEventBus.emit(EAppEventBusNames.AccountSelectorSelectedAccountUpdate, { ...homeSlot, selectedAccount })
  await wait(200)
}

/** Null unless the site has exactly one account. */
export async function buildHomeSelectedAccountByDappAccount({
  backgroundApi,
  dAppAccountInfos,
}: {
  backgroundApi: BackgroundApi
  dAppAccountInfos: ConnectionAccountInfo[] | null
}): Promise<SelectedAccount | null> {
  const [connected, ...others] = dAppAccountInfos ?? []
  if (!connected || others.length > 0) return null
  const home = await backgroundApi.simpleDb.accountSelector.getSelectedAccount(homeSlot)
  const { accountId, networkId = '', walletId, focusedWallet, deriveType, indexedAccountId } = connected
  const choice = { walletId, focusedWallet, deriveType }
  if (!accountHelpers.isOthersWallet({ walletId })) {
    return { ...choice, indexedAccountId, networkId: home?.networkId ?? networkId }
  }
  const isFitting = await checkFitsHomeAccount({ backgroundApi, home, networkId })
  return {
    ...choice,
    othersWalletAccountId: accountId,
    networkId: isFitting ? (home?.networkId ?? '') : networkId,
  }
}

async function checkFitsHomeAccount({
  backgroundApi: { localDb },
  home,
  networkId,
}: {
  backgroundApi: BackgroundApi
  home?: SelectedAccount
  networkId: string
}): Promise<boolean> {
  const { walletId, othersWalletAccountId: accountId } = home ?? {}
  if (!accountId || !accountHelpers.isOthersWallet({ walletId })) return false
  const account = await localDb.getAccountSafe({ accountId })
  return Boolean(account && accountHelpers.isAccountCompatibleWithNetwork({ account, networkId }))
}
