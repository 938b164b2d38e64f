/*
 * Opens a hidden wallet on a hardware device and stores it beside the standard wallet of that
 * device. The outer function gets the confirmation, reads the stored device and resolves its
 * connect id. It then hands over to withHardwareProcessing, whose abort signal travels through
 * createOnDevice into createHWWalletBase. The passphrase is entered before the features are read
 * and the fingerprint is built, as both depend on how the device was opened.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { settingsPersistAtom } from '@background/states/atoms'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { DeviceNotOpenedPassphrase } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { HardwareDialogOptions } from './createHWWallet'
import { createHWWalletBase } from './createHWWalletBase'

type CreatedHiddenWallet = CreatedWallet & {
  /** The device was opened with the PIN that belongs to a hidden wallet. */
  isAttachPinMode?: boolean
}

/** The wallet behind the passphrase that the user enters now. */
export async function createHWHiddenWallet({
  backgroundApi,
  walletId,
  ...dialogOptions
}: HardwareDialogOptions & {
  backgroundApi: BackgroundApi
  /** The standard wallet of the device. */
  walletId: string
}): Promise<CreatedHiddenWallet> {
  const { localDb, serviceHardware, serviceHardwareUI, servicePassword } = backgroundApi
  // Comes before the device is touched: a rejection here leaves it without any prompt.
  await servicePassword.confirmWalletChange()
  const dbDevice = await localDb.getWalletDevice({ walletId })
  const connectId = await serviceHardware.getCompatibleConnectId({
    connectId: dbDevice.connectId,
    featuresDeviceId: dbDevice.deviceId,
    features: dbDevice.featuresInfo,
    hardwareCallContext: EHardwareCallContext.USER_INTERACTION,
  })
  return serviceHardwareUI.withHardwareProcessing(
    (signal) => createOnDevice({ backgroundApi, signal, walletId, dbDevice, connectId }),
    {
      ...dialogOptions,
      deviceParams: { dbDevice },
      debugMethodName: 'createHWHiddenWallet.getPassphraseState',
    },
  )
}

async function createOnDevice({
  backgroundApi,
  signal,
  walletId,
  dbDevice,
  connectId,
}: {
  backgroundApi: BackgroundApi
  signal?: AbortSignal
  walletId: string
  dbDevice: RefilledDevice
  connectId: string
}): Promise<CreatedHiddenWallet> {
  const { localDb, serviceAccountProfile, serviceHardware } = backgroundApi
  const passphraseState = await serviceHardware.getPassphraseState({ connectId, forceInputPassphrase: true })
  // Without a state there is no hidden wallet to store, and going on would have createHWWalletBase
  // make a standard one.
  if (!passphraseState) {
    const payload = { connectId, deviceId: dbDevice.deviceId || undefined }
    throw new DeviceNotOpenedPassphrase({ payload })
  }
  // Read anew after the passphrase step, since unlocked_attach_pin has to tell how the device was
  // opened just now. The stored features can't.
  const features = await serviceHardware.getFeatures({ connectId })
  const { xfp: knownXfp } = await localDb.getWallet({ walletId })
  // Asked for its standard wallet, it would want a passphrase or another PIN.
  const isUnwilling = features.passphrase_always_on_device || features.unlocked_attach_pin
  // A stored xfp such as 'aa--xpub' is used as it is, without a call to the device. If none is
  // stored and the device is unwilling, this stays undefined, and the comparison in
  // createHWWalletBase then matches nothing.
  const standardXfp =
    knownXfp || isUnwilling
      ? knownXfp
      : await serviceHardware.buildHwWalletXfp({ connectId, deviceId: dbDevice.deviceId })
  const created = await createHWWalletBase({
    backgroundApi,
    signal,
    device: dbDevice,
    features,
    passphraseState,
    standardXfp,
    fillingXfpByCallingSdk: true,
  })
  // With hiddenWalletImmediately false, the wallet gets isTemp true and stays temporary until
  // restoreTempCreatedWallet is called for it.
  const { hiddenWalletImmediately } = await settingsPersistAtom.get()
  await localDb.setWalletTempStatus({ walletId: created.wallet.id, isTemp: !hiddenWalletImmediately })
  defaultLogger.account.wallet.walletAdded({
    status: 'success',
    addMethod: 'ConnectHWWallet',
    details: { deviceType: dbDevice.deviceType, hardwareWalletType: 'Hidden' },
    isSoftwareWalletOnlyUser: await serviceAccountProfile.isSoftwareWalletOnlyUser(),
  })
  // The feature may be null, which the result type doesn't allow.
  return { ...created, isAttachPinMode: features.unlocked_attach_pin ?? undefined }
}
