import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { ConnectionSlot } from './findConnectionSlot'

/** Takes the place of what the site had of the same chain family. */
export async function saveConnection({
  origin,
  slot: { num, connected },
  account,
}: {
  origin: string
  slot: ConnectionSlot
  account: ConnectionAccountInfo
}): Promise<void> {
  const { serviceDApp } = backgroundApiProxy
  const storageType = 'injectedProvider'
  if (connected) {
    const session = { origin, storageType, accountSelectorNum: connected.num } as const
    await serviceDApp.changeConnectedAccount({ ...session, updatedAccountInfo: account })
  } else await serviceDApp.saveConnectionSession({ origin, accountsInfo: [account], storageType })
  // The browser shows the account that the site has now.
  appEventBus.emit(EAppEventBusNames.DAppNetworkUpdate, {
    sceneName: EAccountSelectorSceneName.discover,
    sceneUrl: origin,
    networkId: account.networkId ?? '',
    num: connected?.num ?? num,
  })
}
