/*
 * Finds out whether a device is genuine: it signs a fresh challenge, the server judges the
 * signature, and its builds are then compared with the published ones. These steps run as one
 * piece of work on the device, so that a cancel reaches them through a shared signal. The verdict
 * is stored afterwards, and shouldAuthenticateFirmware later reads it from the record. A refusal
 * by the server is a result with verified set to false, while a failure throws before anything is
 * stored.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { settingsPersistAtom } from '@background/states/atoms'
import { EHardwareVerifyCode } from '@shared/endpoints/EHardwareVerifyCode'
import { KelvraLocalError, KelvraServerApiError } from '@shared/errors'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { DeviceProof, FirmwareAuthentication } from '@shared/types/deviceAuthenticity'
import type { FirmwareVerifyResult } from '../../../dbs/local/devices/updateFirmwareVerified'
import { verifyFirmwareHash } from './publishedBuilds'

/** Another one each time: an old answer proves nothing. */
async function createChallenge(): Promise<string> {
  const { instanceId } = await settingsPersistAtom.get()
  // The random tail keeps two challenges apart that are made within the same millisecond.
  return [instanceId, Date.now(), generateUUID().slice(-12)].join('_')
}

/** Only a server that says so makes a device a counterfeit. Any other refusal fails. */
async function judge({ backgroundApi, proof }: { backgroundApi: BackgroundApi; proof: DeviceProof }) {
  try {
    await backgroundApi.callServer('verifyHardware', proof)
    return { code: EHardwareVerifyCode.Genuine }
  } catch (error) {
    const { code, message } = toPlainErrorObject(error)
    // Both must hold: an error of another class that carries the same code is no verdict of the
    // server.
    if (error instanceof KelvraServerApiError && code === EHardwareVerifyCode.NotGenuine) {
      return { code, message }
    }
    throw error
  }
}

/** Whether a device is the maker's and runs its firmware. The device asks its owner. Fails when nobody could tell. */
export async function firmwareAuthenticate({
  backgroundApi,
  device,
  skipDeviceCancel,
}: {
  backgroundApi: BackgroundApi
  /** Its record, or one that was found and isn't stored yet. */
  device: { id?: string; connectId: string; deviceType: string }
  skipDeviceCancel?: boolean
}): Promise<FirmwareAuthentication> {
  const { serviceHardware, serviceHardwareUI } = backgroundApi
  const { id, connectId, deviceType } = device
  // withHardwareProcessing takes a missing connectId for a wallet without a device and would run
  // the work without a signal.
  if (!connectId) {
    throw new KelvraLocalError('firmwareAuthenticate ERROR: device connectId is undefined')
  }
  const authenticate = async (signal?: AbortSignal) => {
    const data = await createChallenge()
    // A cancel while the settings were read found no device call to end. Without this look the
    // device would still ask its owner.
    signal?.throwIfAborted()
    const signed = await serviceHardware.getDeviceCertWithSig({
      connectId,
      dataHex: bytesHelpers.textToHex(data),
    })
    // The device has done its part, so its dialog goes before the server is asked. With
    // skipDeviceCancel set to false, this would cancel the very work that it is part of.
    await serviceHardwareUI.closeHardwareUiStateDialog({ skipDeviceCancel: true, connectId })
    const payload = { deviceType, data, ...signed }
    const result = await judge({ backgroundApi, proof: payload })
    const isGenuine = result.code === EHardwareVerifyCode.Genuine
    // What a counterfeit reports proves nothing, so that hashes only come on top.
    const versionCompareResult = isGenuine ? await verifyFirmwareHash({ backgroundApi, device }) : undefined
    // Without a comparison the list is empty and every gives true, so the certificate decides
    // alone. With one, a single mismatch is enough: a matching certificate and firmware with
    // another bootloader give false.
    const verified = isGenuine && Object.values(versionCompareResult ?? {}).every(({ isMatch }) => isMatch)
    return { verified, payload, result, versionCompareResult }
  }
  // Hiding the loading dialog also turns off helpsToReach, which defaults to its opposite, so a
  // device out of reach opens no help from here.
  const authentication = await serviceHardwareUI.withHardwareProcessing(authenticate, {
    deviceParams: { dbDevice: device },
    hideCheckingDeviceLoading: true,
    skipDeviceCancel,
    debugMethodName: 'firmwareAuthenticate.verify',
  })
  // A device that was found but isn't stored has no record to write to. If storing fails, that is
  // logged and the caller still gets the verdict.
  if (id) {
    const verifyResult = authentication.verified ? 'official' : 'unofficial'
    await runAndLogFailure('What a device proved could not be stored', () =>
      updateFirmwareVerified({ backgroundApi, device: { id }, verifyResult }),
    )
  }
  return authentication
}

async function updateFirmwareVerified({
  backgroundApi: { localDb },
  device: { id },
  verifyResult,
}: {
  backgroundApi: BackgroundApi
  device: { id: string }
  verifyResult: FirmwareVerifyResult
}): Promise<void> {
  // Reads the record afresh, since time has passed while the owner and the server answered. The
  // event comes after the write, so that whoever listens can read the new state.
  await localDb.updateFirmwareVerified({ device: await localDb.getDevice(id), verifyResult })
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
}

/** Whether it is still unknown that a device is the maker's. */
export async function shouldAuthenticateFirmware({
  backgroundApi: { localDb },
  device: { deviceId, uuid },
}: {
  backgroundApi: BackgroundApi
  device: { deviceId?: string; uuid?: string }
}): Promise<boolean> {
  if (!deviceId) return true
  const known = await localDb.getExistingDevice({ rawDeviceId: deviceId, uuid })
  // True for a device without a record as well as for one whose record holds no version.
  return !known?.verifiedAtVersion
}
