/*
 * Keeps a connected site's account in step with the one selected on the home screen, where the
 * settings ask for that. The main path reads the home slot, compares it with the site's account,
 * looks up the matching account on the site's own network, stores it in the connection session and
 * then emits two events. Each way out before the store gives back the connected info as it came,
 * so a caller can use the result without asking whether anything changed. The mode is read from
 * the settings anew on each call.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DappConnectionStorageType } from '@background/dbs/simple/dappConnectionSlots'
import { settingsPersistAtom } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EAlignPrimaryAccountMode } from '@shared/enums/alignPrimaryAccountMode'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { stableStringify } from '@shared/helpers/stableStringify'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import type { ConnectedAccountInfo } from '../connections/getConnectedAccountsInfo'

type Site = { origin: string; storageType: DappConnectionStorageType }

export const checkIsAligning = async (): Promise<boolean> => {
  const { alignPrimaryAccountMode } = await settingsPersistAtom.get()
  return alignPrimaryAccountMode === EAlignPrimaryAccountMode.AlwaysUsePrimaryAccount
}

/** Only a site with one account can follow the home screen. */
export async function shouldAlignPrimaryAccount({
  backgroundApi: { simpleDb },
  origin,
  storageType,
}: Site & { backgroundApi: BackgroundApi }): Promise<boolean> {
  // WalletConnect is ruled out before the settings are read. On the next line, a site without a
  // stored connection gives undefined, which isn't 1, so it doesn't follow either.
  if (storageType === 'walletConnect' || !(await checkIsAligning())) return false
  return (await simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin))?.length === 1
}

export function isSameConnectedAccount({
  homeAccountSelectorInfo: home,
  connectedAccountInfo: connected,
}: {
  homeAccountSelectorInfo?: SelectedAccount
  connectedAccountInfo: Omit<ConnectedAccountInfo, 'num'>
}): boolean {
  if (!home) return false
  if (accountHelpers.isOthersWallet(home)) {
    const { othersWalletAccountId } = connected
    // The account's id alone decides here. Without the Boolean check, two missing ids would count
    // as the same account.
    return Boolean(othersWalletAccountId) && othersWalletAccountId === home.othersWalletAccountId
  }
  const isSameAccount =
    connected.walletId === home.walletId && connected.indexedAccountId === home.indexedAccountId
  // On a Bitcoin network another derive type still counts as the same account, in step with
  // chooseDeriveType, which keeps the site's own type there. On other networks, the same wallet
  // and index with another derive type is a different account.
  return (
    isSameAccount &&
    (networkHelpers.isBTCNetwork(connected.networkId) || connected.deriveType === home.deriveType)
  )
}

/** The site's account follows the home screen's, on the site's own network. Gives the account to use. */
export async function alignPrimaryAccountToHomeAccount({
  backgroundApi,
  connectedAccountInfo: connected,
  origin,
  storageType,
}: Site & {
  backgroundApi: BackgroundApi
  connectedAccountInfo: ConnectedAccountInfo
}): Promise<ConnectedAccountInfo> {
  const { serviceDApp, simpleDb } = backgroundApi
  // The flag is up while changeAheadOfHome gives a site a new account. The home slot still holds
  // the old one then, and aligning to it would undo the change.
  if (serviceDApp.isAlignPrimaryAccountProcessing || !(await checkIsAligning())) return connected
  const home = await simpleDb.accountSelector.getSelectedAccount({
    sceneName: EAccountSelectorSceneName.home,
    num: 0,
  })
  if (!home || isSameConnectedAccount({ homeAccountSelectorInfo: home, connectedAccountInfo: connected })) {
    return connected
  }
  const { networkId = '', networkImpl } = connected
  const deriveType = await chooseDeriveType({ backgroundApi, home, connected })
  const account = await findHomeAccount({ backgroundApi, home, networkId, deriveType })
  if (!account) return connected

  const { walletId, indexedAccountId, othersWalletAccountId, focusedWallet = '' } = home
  // Wallet and index come from home, id and address from the account found on the site's network,
  // number and network from the connection itself.
  const aligned: ConnectedAccountInfo = {
    num: connected.num,
    accountId: account.id,
    address: account.address,
    networkId,
    networkImpl,
    deriveType,
    walletId,
    indexedAccountId,
    othersWalletAccountId,
    focusedWallet,
  }
  // Catches what the first comparison lets through. If home has derive type A, the site has B and
  // the network's global type is B, the accounts differ above, yet the aligned info can equal the
  // connected one. Then nothing is stored or emitted.
  if (stableStringify(aligned) === stableStringify(connected)) return connected
  const accountSelectorNum = connected.num ?? 0
  // Awaited before the events: if it rejects, nobody is told of a change.
  await serviceDApp.updateConnectionSession({
    origin,
    accountSelectorNum,
    updatedAccountInfo: aligned,
    storageType,
  })
  // The browser shows the site's account.
  appEventBus.emit(EAppEventBusNames.DAppNetworkUpdate, {
    networkId,
    sceneName: EAccountSelectorSceneName.discover,
    sceneUrl: origin,
    num: accountSelectorNum,
  })
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  return aligned
}

type Alignment = { backgroundApi: BackgroundApi; home: SelectedAccount }

async function chooseDeriveType({
  backgroundApi: { serviceNetwork },
  home,
  connected,
}: Alignment & { connected: ConnectedAccountInfo }): Promise<string> {
  const { networkId = '' } = connected
  if (networkHelpers.isBTCNetwork(networkId)) return connected.deriveType || 'default'
  // The network's global type goes before home's. With `||`, an empty string falls through to the
  // next choice as well.
  return (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) || home.deriveType || 'default'
}

async function findHomeAccount({
  backgroundApi: { serviceAccount },
  home: { walletId, indexedAccountId, othersWalletAccountId },
  networkId,
  deriveType,
}: Alignment & { networkId: string; deriveType: string }): Promise<NetworkAccount | undefined> {
  const which = accountHelpers.isOthersWallet({ walletId })
    ? { accountId: othersWalletAccountId }
    : { indexedAccountId }
  try {
    return await serviceAccount.getNetworkAccount({ ...which, networkId, deriveType })
  } catch {
    // A failed lookup counts as no account on that network, and the site then keeps the one it
    // has.
    return undefined
  }
}
