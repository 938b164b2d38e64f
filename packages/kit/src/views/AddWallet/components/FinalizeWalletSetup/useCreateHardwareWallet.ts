/*
 * Unlocks a device, reads its features, and makes a wallet from them with or without the hidden
 * one. The features steer all that follows: whether passphrases are on, what is logged, and which
 * device ID is used. A success is logged only after the wallet exists, a failure with whatever was
 * known by then, and the error goes on to the caller.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { EHardwareTransportType } from '@shared/enums/hardwareTransportType'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { SearchDevice } from '@shared/types/searchDevice'

/**
 * Two transports share the label Bluetooth, so the log doesn't tell them apart.
 */
const transportLabels: Record<EHardwareTransportType, string> = {
  [EHardwareTransportType.BLE]: 'Bluetooth',
  [EHardwareTransportType.DesktopWebBle]: 'Bluetooth',
  [EHardwareTransportType.WEBUSB]: 'WebUSB',
  [EHardwareTransportType.Bridge]: 'Bridge',
}

/** Makes the wallet of a device that was checked, and selects it. */
export function useCreateHardwareWallet() {
  const actions = useAccountSelectorActions()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  const { serviceHardware } = backgroundApiProxy
  // Stays false until a device has told its features, so a failure before that offers no standard
  // wallet as a way out.
  const [hasPassphrases, setHasPassphrases] = useState(false)

  const trackHardwareWalletConnection = async (connection: {
    status: 'success' | 'failure'
    deviceType: string
    features?: DeviceFeatures
  }) => {
    const { status, deviceType, features } = connection
    // Without features, as when the unlocking failed, `facts` is undefined and the entry below
    // goes out without `firmwareVersions`.
    const facts = features && (await serviceHardware.getDeviceFacts({ features }))
    defaultLogger.account.wallet.walletAdded({
      status,
      addMethod: 'ConnectHWWallet',
      details: {
        hardwareWalletType: 'Standard',
        communication: transportLabels[await serviceHardware.getCurrentTransportType()],
        deviceType,
        ...(facts && {
          firmwareVersions: {
            firmwareVersion: facts.firmwareVersion,
            bleVersion: facts.bleVersion,
            bootloaderVersion: facts.bootloaderVersion,
          },
        }),
      },
      isSoftwareWalletOnlyUser,
    })
  }

  /** The wallet is there: what fails now doesn't take it away. */
  const noteCreated = async (device: SearchDevice, features: DeviceFeatures) => {
    const { connectId, deviceType } = device
    // The ID that the device itself reports goes before the one from the search.
    const deviceId = features.device_id ?? device.deviceId
    await trackHardwareWalletConnection({ status: 'success', deviceType, features })
    await serviceHardware.updateHwWalletsDeprecatedStatus({ connectId, deviceId })
  }

  const createHardwareWallet = async ({
    device,
    isFirmwareVerified,
    isStandardOnly,
  }: {
    device: SearchDevice
    isFirmwareVerified: boolean
    /** Also where passphrases are on. */
    isStandardOnly: boolean
  }) => {
    const { connectId, deviceType } = device
    // Declared outside the `try`, so that the `catch` can still log the features when only the
    // creation failed.
    let features: DeviceFeatures | undefined
    try {
      features = await serviceHardware.getFeaturesWithUnlock({ connectId })
      // Set before the creation, because it is needed just when that fails: the failure view then
      // offers the standard wallet.
      setHasPassphrases(Boolean(features.passphrase_protection))
      const wanted = {
        device,
        features,
        isFirmwareVerified,
        hideCheckingDeviceLoading: true,
        defaultIsTemp: true,
      }
      const created = isStandardOnly
        ? await actions.current.createHWWalletWithoutHidden(wanted)
        : await actions.current.createHWWalletWithHidden(wanted)
      // Caught here and only logged. In the outer `catch` it would count a wallet that exists as a
      // failure and lead the user to make it again.
      await noteCreated(device, features).catch((error: unknown) =>
        defaultLogger.app.error.log(
          'What follows a new wallet failed',
          errorHelpers.toPlainErrorObject(error),
        ),
      )
      return { ...created, isAttachPinMode: features.unlocked_attach_pin ?? undefined }
    } catch (error) {
      // Not awaited, so the caller gets the error without waiting for the log.
      void trackHardwareWalletConnection({ status: 'failure', deviceType, features })
      throw error
    }
  }
  return { createHardwareWallet, hasPassphrases }
}
