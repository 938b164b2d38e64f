/*
 * Moves a connected site to another network and keeps the app informed meanwhile.
 * getSwitchNetworkInfo first decides whether there is anything to move; then moveConnection, in
 * the origin's turn, finds the slots, has moveAccount build each account for the new network and
 * stores the results. Listeners get "switching" before the move and "switched" after it, whether
 * it worked or failed. The site itself hears nothing from here.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SiteAccountsQuery } from '../connections/getConnectedAccountsInfo'
import { readSiteAccountsQuery } from '../connections/getConnectedAccountsInfo'

type NetworkSwitch = SiteAccountsQuery & {
  backgroundApi: BackgroundApi
  newNetworkId: string
  oldNetworkId?: string
  /** Whether the user has the site in front. Missing for sites outside of the wallet. */
  checkIsSeen?: () => boolean
}

/** Of several accounts that match, the last one decides. */
export async function getSwitchNetworkInfo({
  backgroundApi: { serviceDApp },
  newNetworkId,
  oldNetworkId,
  ...query
}: NetworkSwitch): Promise<{ shouldSwitchNetwork: boolean; isDifferentNetworkImpl: boolean }> {
  const accounts = (await serviceDApp.getConnectedAccountsInfo(query)) ?? []
  // With oldNetworkId, the account on that network is judged. Without it, the search is for an
  // account not yet on the new network, so a hit already means a switch and a miss means that all
  // are there.
  const account = oldNetworkId
    ? accounts.findLast(({ networkId }) => networkId === oldNetworkId)
    : accounts.find(({ networkId }) => networkId !== newNetworkId)
  if (!account) return { shouldSwitchNetwork: false, isDifferentNetworkImpl: false }
  const newImpl = networkHelpers.getNetworkImpl({ networkId: newNetworkId })
  return {
    shouldSwitchNetwork: account.networkId !== newNetworkId,
    isDifferentNetworkImpl: Boolean(oldNetworkId) && account.networkImpl !== newImpl,
  }
}

const tellSwitch = (state: 'switching' | 'switched', newNetwork?: string) =>
  appEventBus.emit(EAppEventBusNames.OnSwitchDAppNetwork, { state, newNetwork })

/** Moves a site to another network, with the same wallet. Whoever asked for it tells the site. */
export async function switchConnectedNetwork(change: NetworkSwitch): Promise<void> {
  const { backgroundApi, newNetworkId: networkId } = change
  const { serviceDApp, serviceNetwork } = backgroundApi
  const [network] = (await serviceNetwork.getNetworksByIds({ networkIds: [networkId] })).networks
  if (!network) throw new KelvraLocalError('Network not found')
  const { shouldSwitchNetwork, isDifferentNetworkImpl } = await serviceDApp.getSwitchNetworkInfo(change)
  // Left before the first event, so a site already in place causes no notice.
  if (!shouldSwitchNetwork) return
  tellSwitch('switching')
  try {
    const num = await serviceDApp.changeInTurn(change.origin, () =>
      moveConnection({ ...change, isDifferentNetworkImpl }),
    )
    // Runs 200 ms later and isn't awaited, so the caller can go on first.
    void setTimeoutPromised(() => {
      const site = { sceneName: EAccountSelectorSceneName.discover, sceneUrl: change.origin }
      appEventBus.emit(EAppEventBusNames.DAppNetworkUpdate, { ...site, networkId, num })
      // Looked up after the delay, so it counts what the user sees by then. The name is left out
      // if the site is behind another tab or has no check.
      tellSwitch('switched', change.checkIsSeen?.() ? network.name : undefined)
    }, 200)
  } catch (error) {
    // Ends the "switching" state, or listeners would stay in it after a failure.
    tellSwitch('switched')
    throw error
  }
}

/** Gives the slot. */
async function moveConnection({
  isDifferentNetworkImpl,
  ...change
}: NetworkSwitch & { isDifferentNetworkImpl: boolean }): Promise<number> {
  const { backgroundApi, origin, newNetworkId: networkId, oldNetworkId } = change
  if (oldNetworkId) await backgroundApi.serviceNetwork.updateRecentNetwork({ networkId: oldNetworkId })
  const { dappConnection } = backgroundApi.simpleDb
  const { storageType, networkImpls } = readSiteAccountsQuery(change)
  const num = await dappConnection.getAccountSelectorNum(origin, networkImpls, storageType)
  const connection = (await dappConnection.getRawData())?.data[storageType][origin]
  const networkImpl = networkHelpers.getNetworkImpl({ networkId })
  // Within one family, every slot listed for it moves: with [0, 2], both do. Across families, the
  // map's entry for the new family says nothing of the old slot, so only num moves. It also stands
  // in where the map has no entry.
  const nums = (!isDifferentNetworkImpl && connection?.networkImplMap[networkImpl]) || [num]
  // All accounts are built before the first is stored. If one can't be found, the whole move fails
  // and no slot is left changed halfway.
  const accounts = await Promise.all(
    nums.flatMap((accountSelectorNum) => {
      const connected = connection?.connectionMap[accountSelectorNum]
      return connected ? [moveAccount({ backgroundApi, connected, networkId, accountSelectorNum })] : []
    }),
  )
  for (const account of accounts) {
    await dappConnection.updateConnectionAccountInfo({ origin, storageType, ...account })
  }
  return num
}

/** Also within a chain family: on some, each network has its own form of the address. */
async function moveAccount({
  backgroundApi: { serviceAccountSelector },
  connected,
  networkId,
  accountSelectorNum,
}: {
  backgroundApi: BackgroundApi
  connected: ConnectionAccountInfo
  networkId: string
  accountSelectorNum: number
}): Promise<{ accountSelectorNum: number; updatedAccountInfo: ConnectionAccountInfo }> {
  // Only the network is swapped in the stored selection, which is how the same wallet's account
  // there is found.
  const { selectedAccount, activeAccount } =
    await serviceAccountSelector.buildActiveAccountInfoFromSelectedAccount({
      selectedAccount: { ...connected, networkId },
    })
  const { account } = activeAccount
  if (!account) throw new KelvraLocalError('Switch network failed, account not found')
  // The order counts: the new selection overrides the old connection, and the id, address and
  // family of the account found override both. What only the old connection has stays.
  const updatedAccountInfo = {
    ...connected,
    ...selectedAccount,
    accountId: account.id,
    address: account.address,
    networkImpl: networkHelpers.getNetworkImpl({ networkId }),
  }
  return { accountSelectorNum, updatedAccountInfo }
}
