import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AirGapAccount, QrDevice } from '@shared/types/airGapWallet'
import { completeQrWalletXfp } from '../metadata/qrWalletXfp'

/** The wallet of an air-gap device, or more keys for one that is there. */
export async function createQrWallet({
  backgroundApi,
  ...exported
}: {
  backgroundApi: BackgroundApi
  qrDevice: QrDevice
  airGapAccounts?: AirGapAccount[]
}): Promise<CreatedWallet> {
  const { localDb, servicePassword } = backgroundApi
  // Also for one that is there: any code can name its device, and bring keys of a thief's.
  await servicePassword.confirmWalletChange()
  const created = await localDb.createQrWallet(exported)
  await completeQrWalletXfp({ backgroundApi, wallet: created.wallet })
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  return { ...created, wallet: await localDb.getWallet({ walletId: created.wallet.id }) }
}
