import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

type Removal = { walletId: string } | { accountId?: string; indexedAccountId?: string }

/** Sites that are open lose an account together with the wallet. */
export async function removeConnectedAccounts({
  backgroundApi: { serviceDApp, simpleDb },
  ...removal
}: Removal & { backgroundApi: BackgroundApi }): Promise<void> {
  const { dappConnection } = simpleDb
  const countSlots = async () => {
    const { injectedProvider = {}, walletConnect = {} } = (await dappConnection.getRawData())?.data ?? {}
    return new Map(
      [...Object.values(injectedProvider), ...Object.values(walletConnect)].map((item) => [
        item.origin,
        Object.keys(item.connectionMap).length,
      ]),
    )
  }
  const before = await countSlots()
  if (before.size === 0) return
  if ('walletId' in removal) await dappConnection.removeWallet(removal)
  else await dappConnection.removeAccount(removal)
  const after = await countSlots()
  const changed = [...before].filter(([origin, count]) => after.get(origin) !== count)
  if (changed.length === 0) return
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  for (const [origin] of changed) serviceDApp.notifyDAppAccountsChanged(origin)
}
