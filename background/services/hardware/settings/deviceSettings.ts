/*
 * Reads and changes the settings of a hardware device on behalf of its wallet or its database
 * record. Each function first finds the stored device, then uses its `connectId` to talk to the
 * real one. Label and passphrase changes go to the device first and reach the database only once
 * it has answered with a message, so the stored copy doesn't run ahead. Whether a PIN may be typed
 * in the app is different: that choice lives in the database, and the device is asked only about
 * its support.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { ResourceType } from '@shared/enums/resourceType'
import { FirmwareVersionTooLow, KelvraLocalError } from '@shared/errors'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'

type OfWallet = { backgroundApi: BackgroundApi; walletId: string }
/**
 * A non-empty `message` is what the label and passphrase setters take as the device's consent
 * before they write to the database.
 */
type Success = { message?: string }

/** What a device's wallets may be opened with. */
export async function getDeviceAdvanceSettings({ backgroundApi, walletId }: OfWallet): Promise<{
  passphraseEnabled: boolean
  inputPinOnSoftware: boolean
  inputPinOnSoftwareSupport: boolean
}> {
  const { localDb, serviceHardware, serviceHardwareUI } = backgroundApi
  const dbDevice = await localDb.getWalletDevice({ walletId })
  const { connectId, settings } = dbDevice
  return serviceHardwareUI.withHardwareProcessing(
    async () => {
      // Unlocking comes before the features are read, so that the passphrase state below is that
      // of an unlocked device.
      await serviceHardware.unlockDevice({ connectId })
      const features = await serviceHardware.getFeatures({ connectId })
      const { inputPinOnSoftware } = await serviceHardware.getDeviceSupportFeatures(connectId)
      return {
        passphraseEnabled: features.passphrase_protection === true,
        inputPinOnSoftware: settings?.inputPinOnSoftware === true,
        inputPinOnSoftwareSupport: inputPinOnSoftware.support,
      }
    },
    {
      deviceParams: { dbDevice },
      hideCheckingDeviceLoading: true,
      debugMethodName: 'deviceSettings.getDeviceSupportFeatures',
    },
  )
}

/** As the device tells it now. */
export async function getDeviceLabel({ backgroundApi, walletId }: OfWallet): Promise<string> {
  const { localDb, serviceHardware } = backgroundApi
  const { connectId } = await localDb.getWalletDevice({ walletId })
  const features = await serviceHardware.getFeatures({ connectId })
  // `||` rather than `??`, so an empty label becomes 'Unknown' as well.
  return (await deviceHelpers.buildDeviceLabel({ features })) || 'Unknown'
}

export async function setDeviceLabel({
  backgroundApi,
  walletId,
  label,
}: OfWallet & { label: string }): Promise<Success> {
  const { localDb, serviceHardware } = backgroundApi
  const { id: dbDeviceId, connectId } = await localDb.getWalletDevice({ walletId })
  const answer = await serviceHardware.applySettingsToDevice(connectId, { label })
  if (answer.message) await localDb.updateDeviceFeaturesLabel({ dbDeviceId, label })
  return answer
}

/** Of a wallet's device, or of one that is known by its ids. */
export async function setPassphraseEnabled({
  backgroundApi: { localDb, serviceHardware },
  walletId,
  connectId,
  featuresDeviceId,
  passphraseEnabled: usePassphrase,
}: Partial<OfWallet> & {
  backgroundApi: BackgroundApi
  connectId?: string
  featuresDeviceId?: string
  passphraseEnabled: boolean
}): Promise<Success> {
  // The wallet goes first; the ids are tried when no wallet is given or when it has no device on
  // record.
  const device =
    (walletId && (await localDb.getWalletDeviceSafe({ walletId }))) ||
    (await localDb.getDeviceByQuery({ connectId, featuresDeviceId }))
  if (!device) throw new KelvraLocalError('Device not found')
  const answer = await serviceHardware.applySettingsToDevice(device.connectId, { usePassphrase })
  // Without a message the stored flag stays as it was, and the caller still gets the answer.
  if (answer.message) {
    await localDb.updateDeviceFeaturesPassphraseProtection({
      dbDeviceId: device.id,
      passphraseProtection: usePassphrase,
    })
  }
  return answer
}

/** Everything but its kind is hexadecimal. */
type HomeScreenItem = {
  resType: string
  isUserUpload?: boolean
  /** The picture, or its name on the device. */
  screenHex?: string
  nameHex?: string
  thumbnailHex?: string
  blurScreenHex?: string
}

/** Devices in black and white, and pictures that come with a device, take a setting. Others are sent. */
export async function setDeviceHomeScreen({
  backgroundApi: { localDb, serviceHardware },
  dbDeviceId,
  screenItem: { resType, isUserUpload, screenHex, nameHex, thumbnailHex, blurScreenHex },
}: {
  backgroundApi: BackgroundApi
  dbDeviceId: string
  screenItem: HomeScreenItem
}): Promise<Success & { applyScreen?: boolean }> {
  const { connectId, deviceType } = await localDb.getDevice(dbDeviceId)
  const hasColours = isHavraDevice(deviceType)
  // The picture wins over its name. With neither, this is an empty string, which only a
  // black-and-white device may be given.
  const homescreen = screenHex || nameHex || ''
  // On a colour device, 'system' is applied as a setting, while 'custom', or any kind marked as a
  // user upload, goes on to `uploadResource`.
  if (!hasColours || (resType !== 'custom' && !isUserUpload)) {
    if (hasColours && !homescreen) throw new KelvraLocalError('Invalid home screen hex')
    const answer = await serviceHardware.applySettingsToDevice(connectId, { homescreen })
    return { ...answer, applyScreen: true }
  }
  // Needed only for an upload; a missing blurred picture is tolerated and sent as an empty string.
  if (!thumbnailHex) {
    throw new KelvraLocalError('Upload screen item error: thumbnailHex not defined')
  }
  return serviceHardware.uploadResource(connectId, {
    resType: ResourceType.WallPaper,
    suffix: 'jpeg',
    dataHex: homescreen,
    thumbnailDataHex: thumbnailHex,
    blurDataHex: blurScreenHex ?? '',
    nftMetaData: '',
  })
}

/** Whether the PIN may be typed in the app. Its firmware has to support that. */
export async function setInputPinOnSoftware({
  backgroundApi: { localDb, serviceHardware },
  walletId,
  inputPinOnSoftware,
}: OfWallet & { inputPinOnSoftware: boolean }): Promise<void> {
  const { id: dbDeviceId, connectId, settings } = await localDb.getWalletDevice({ walletId })
  // The device has to be asked only when switching on without support on record. A stored `false`
  // doesn't count as learnt, so support gained through newer firmware is noticed at the next try.
  const isLearnt = !inputPinOnSoftware || settings?.inputPinOnSoftwareSupport === true
  const learnt = isLearnt
    ? undefined
    : (await serviceHardware.getDeviceSupportFeatures(connectId)).inputPinOnSoftware
  // The firmware's answer overrides the wish: asked for `true` with support `false`, both fields
  // are stored as `false`. When nothing was asked, the wish is stored and the known support stays
  // as spread from `settings`.
  await localDb.updateDeviceDbSettings({
    dbDeviceId,
    settings: {
      ...settings,
      inputPinOnSoftware: learnt?.support ?? inputPinOnSoftware,
      ...(learnt && { inputPinOnSoftwareSupport: learnt.support }),
    },
  })
  // Thrown after the write, so the refusal is on record even though the caller sees an error.
  if (learnt?.require) {
    throw new FirmwareVersionTooLow({ payload: { params: { require: learnt.require } } })
  }
}
