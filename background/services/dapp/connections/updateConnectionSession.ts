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
  const { serviceDApp, simpleDb } = backgroundApi
  await serviceDApp.changeInTurn(origin, async () => {
    if (storageType === 'walletConnect') await serviceDApp.updateWalletConnectSession(update)
    await simpleDb.dappConnection.updateConnectionAccountInfo({ ...update, storageType })
  })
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
  const accountsInfo = { ...connection.connectionMap, [accountSelectorNum]: updatedAccountInfo }
  await serviceWalletConnect.updateNamespaceAndSession(
    connection.walletConnectTopic,
    Object.values(accountsInfo),
  )
}
