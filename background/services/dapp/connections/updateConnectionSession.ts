/*
 * Puts another account into one slot of a site's connection and records the site anew. The write
 * takes its turn among the other changes for the same origin. For WalletConnect, the session's
 * peer hears of the accounts before they are stored.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { recordConnectedSite } from './saveConnectionSession'

type SlotUpdate = {
  backgroundApi: BackgroundApi
  origin: string
  accountSelectorNum: number
  updatedAccountInfo: ConnectionAccountInfo
}

/** Another account in one slot. Whoever changes it tells the site. */
export async function updateConnectionSession({
  storageType,
  ...update
}: SlotUpdate & { storageType: DappConnectionStorageType }): Promise<void> {
  const { backgroundApi, origin, updatedAccountInfo } = update
  const { serviceDApp, serviceWalletConnect, simpleDb } = backgroundApi
  const save = () => simpleDb.dappConnection.updateConnectionAccountInfo({ ...update, storageType })
  const shareAndSave = async () => {
    // If this rejects, save doesn't run, and the stored slot keeps the account that the peer
    // knows.
    await serviceDApp.updateWalletConnectSession(update)
    await save()
  }
  await serviceDApp.changeInTurn(origin, () =>
    storageType === 'walletConnect' ? serviceWalletConnect.changeSession(origin, shareAndSave) : save(),
  )
  await recordConnectedSite({ backgroundApi, origin, accountsInfo: [updatedAccountInfo] })
}

/** The peer of a session has to know all of its accounts. */
export async function updateWalletConnectSession({
  backgroundApi: { serviceWalletConnect, simpleDb },
  origin,
  accountSelectorNum,
  updatedAccountInfo,
}: SlotUpdate): Promise<void> {
  const connection = (await simpleDb.dappConnection.getRawData())?.data.walletConnect[origin]
  if (!connection?.walletConnectTopic) return
  // The store still holds the old account here, so the new one is laid over it: with A in slot 0
  // and B in slot 1, changing slot 1 to C shares A and C.
  const accountsInfo = { ...connection.connectionMap, [accountSelectorNum]: updatedAccountInfo }
  await serviceWalletConnect.updateNamespaceAndSession(
    connection.walletConnectTopic,
    Object.values(accountsInfo),
  )
}
