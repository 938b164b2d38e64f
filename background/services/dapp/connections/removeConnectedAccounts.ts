/*
 * Takes the slots of a wallet, network or account out of the stored connections and tells only the
 * sites that lost one. Those are found by comparing the number of slots before and after.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DappConnectionItem } from '@background/dbs/simple/entities/SimpleDbEntityDappConnection'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { endSession } from './disconnectWebsite'

/**
 * The key that is present tells the forms apart; the last one applies when neither walletId nor
 * networkId is there.
 */
type Removal =
  | { walletId: string }
  | { networkId: string }
  | { accountId?: string; indexedAccountId?: string }

/** Sites that are open lose an account together with the wallet, or with the network. */
export async function removeConnectedAccounts({
  backgroundApi,
  ...removal
}: Removal & { backgroundApi: BackgroundApi }): Promise<void> {
  const {
    serviceDApp,
    simpleDb: { dappConnection },
  } = backgroundApi
  const readConnections = async () => {
    const { injectedProvider = {}, walletConnect = {} } = (await dappConnection.getRawData())?.data ?? {}
    return new Map(
      [...Object.values(injectedProvider), ...Object.values(walletConnect)].map((item) => [
        item.origin,
        item,
      ]),
    )
  }
  // A deleted connection counts 0, so going from 1 slot to none shows up just as going from 2 to 1
  // does.
  const countSlots = (item?: DappConnectionItem) => Object.keys(item?.connectionMap ?? {}).length
  const before = await readConnections()
  if (before.size === 0) return
  if ('walletId' in removal) await dappConnection.removeWallet(removal)
  else if ('networkId' in removal) await dappConnection.removeNetwork(removal)
  else await dappConnection.removeAccount(removal)
  const after = await readConnections()
  const changed = [...before].filter(([origin, item]) => countSlots(after.get(origin)) !== countSlots(item))
  if (changed.length === 0) return
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  for (const [origin, { walletConnectTopic: topic }] of changed) {
    serviceDApp.notifyDAppAccountsChanged(origin)
    // The topic comes from the earlier reading, as a deleted connection has none to offer. A site
    // that keeps a slot keeps its session.
    if (topic && !after.has(origin)) endSession({ backgroundApi, topic })
  }
}
