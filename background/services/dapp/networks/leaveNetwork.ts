import type { BackgroundApi } from '@background/api/BackgroundApi'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** The user's own network is gone. Its sites go where the browser then shows them. */
export async function leaveNetwork({
  backgroundApi: { serviceDApp, serviceNetwork, simpleDb },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<void> {
  // The server may know it, too.
  if (await serviceNetwork.containsNetwork({ networkId })) return
  const storageType = 'injectedProvider'
  const sites = Object.values((await simpleDb.dappConnection.getRawData())?.data[storageType] ?? {})
  for (const { origin, connectionMap } of sites) {
    const left = Object.entries(connectionMap).filter(([, account]) => account.networkId === networkId)
    for (const [num, account] of left) {
      await serviceDApp.updateConnectionSession({
        origin,
        storageType,
        accountSelectorNum: Number(num),
        updatedAccountInfo: { ...account, networkId: FALLBACK_NETWORK_ID },
      })
    }
    if (left.length > 0) serviceDApp.notifyDAppChainChanged(origin)
  }
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
}
