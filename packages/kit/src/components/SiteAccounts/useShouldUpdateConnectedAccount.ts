import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { Semaphore } from '@shared/helpers/Semaphore'
import { buildConnectionAccountInfo, type SlotAccount } from './slotAccount'

type ConnectedAccountChange = {
  origin: string
  accountSelectorNum: number
  accountChangedParams: SlotAccount
  storageType: DappConnectionStorageType
  /** The slot has followed its site: nobody chose this. */
  isFromSite?: boolean
}

const describe = ({ accountId, networkId }: ConnectionAccountInfo) => [accountId, networkId].join()

/** Gives a connected site what was chosen for it in the browser. */
function createUpdater() {
  const changes = new Semaphore()
  /** By site and slot: the connection that the slot has shown. */
  const shown = new Map<string, string>()

  const update = async ({
    origin,
    accountSelectorNum: num,
    accountChangedParams,
    storageType,
    isFromSite = false,
  }: ConnectedAccountChange): Promise<void> => {
    const updatedAccountInfo = buildConnectionAccountInfo(accountChangedParams)
    const { serviceDApp, simpleDb } = backgroundApiProxy
    const connected = (await simpleDb.dappConnection.getAccountSelectorMap({ sceneUrl: origin }))?.[num]
    if (!updatedAccountInfo || !connected) return
    const slot = `${num} ${origin}`
    const [before, after] = [describe(connected), describe(updatedAccountInfo)]
    const showConnected = () => {
      const scene = { sceneName: EAccountSelectorSceneName.discover, sceneUrl: origin }
      const { networkId = '' } = connected
      appEventBus.emit(EAppEventBusNames.DAppNetworkUpdate, { ...scene, networkId, num })
    }
    // The site itself has changed its network, and the slot hasn't heard of it yet. Nobody chose the old one again.
    if (before !== after && (isFromSite || shown.get(slot) !== before)) return showConnected()
    if (before !== after) {
      const session = { origin, accountSelectorNum: num, updatedAccountInfo, storageType }
      const isChanged = await tryWithToast(() => serviceDApp.changeConnectedAccount(session))
      // The site still has the account of before.
      if (!isChanged) return showConnected()
    }
    shown.set(slot, after)
  }

  return (change: ConnectedAccountChange) =>
    changes.runExclusive(() => tryWithToast(() => update(change))).then(() => undefined)
}

export function useShouldUpdateConnectedAccount(): {
  handleAccountInfoChanged: (change: ConnectedAccountChange) => Promise<void>
} {
  const [handleAccountInfoChanged] = useState(createUpdater)
  return { handleAccountInfoChanged }
}
