import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AirGapAccount, QrDevice } from '@shared/types/airGapWallet'
import { completeQrWalletXfp } from '../metadata/qrWalletXfp'

/** The wallet of an air-gap device, or more keys for one that is there. */
export async function createQrWallet({
  backgroundApi,
  isWalletThere = false,
  ...exported
}: {
  backgroundApi: BackgroundApi
  isWalletThere?: boolean
  qrDevice: QrDevice
  airGapAccounts?: AirGapAccount[]
}): Promise<CreatedWallet> {
  const { localDb, servicePassword } = backgroundApi
  if (!isWalletThere) await servicePassword.confirmWalletChange()
  const created = await localDb.createQrWallet(exported)
  await completeQrWalletXfp({ backgroundApi, wallet: created.wallet })
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  return { ...created, wallet: await localDb.getWallet({ walletId: created.wallet.id }) }
}
