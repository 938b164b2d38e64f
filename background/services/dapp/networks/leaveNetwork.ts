import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { removeConnectedAccounts } from '../connections/removeConnectedAccounts'

const { getNetworkImpl } = networkHelpers

/** A deleted network's sites go where the browser then shows them. */
export async function leaveNetwork({
  backgroundApi,
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<void> {
  const { serviceCustomRpc, serviceDApp, serviceWalletConnect, simpleDb } = backgroundApi
  // The server may know it, too.
  if (await serviceCustomRpc.checkIsAnswered({ networkId })) return
  // There, the address of another chain means nothing.
  if (getNetworkImpl({ networkId }) !== getNetworkImpl({ networkId: FALLBACK_NETWORK_ID })) {
    await removeConnectedAccounts({ backgroundApi, networkId })
    return
  }
  const readSites = async (storageType: 'injectedProvider' | 'walletConnect') =>
    (await simpleDb.dappConnection.getRawData())?.data[storageType] ?? {}
  for (const storageType of ['injectedProvider', 'walletConnect'] as const) {
    for (const [origin, { connectionMap }] of Object.entries(await readSites(storageType))) {
      if (!Object.values(connectionMap).some((account) => account.networkId === networkId)) continue
      await serviceDApp.changeInTurn(origin, async () => {
        // Until its turn, the user may have chosen another account.
        const current = (await readSites(storageType))[origin]?.connectionMap ?? {}
        for (const [num, account] of Object.entries(current)) {
          if (account.networkId !== networkId) continue
          await simpleDb.dappConnection.updateConnectionAccountInfo({
            origin,
            storageType,
            accountSelectorNum: Number(num),
            updatedAccountInfo: { ...account, networkId: FALLBACK_NETWORK_ID },
          })
        }
      })
      if (storageType === 'injectedProvider') serviceDApp.notifyDAppChainChanged(origin)
      else {
        // The user doesn't wait for a site that can't be reached: it is told later.
        void runAndLogFailure('A site could not be told its network', () =>
          serviceWalletConnect.shareConnection(origin),
        )
      }
    }
  }
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
}
