import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../definitions/HardwareError'
import type { CommonPayload } from '../methods/frame/BaseMethod'
import type { Device } from '../session/Device'

/** A standard wallet has no passphrase, a hidden one needs a device that takes them. */
export function checkPassphraseEnableState(
  { passphraseState, useEmptyPassphrase, skipPassphraseCheck }: CommonPayload,
  passphraseProtection: boolean | undefined,
): void {
  if (passphraseProtection === true && !passphraseState && !useEmptyPassphrase && !skipPassphraseCheck) {
    throw new HardwareError(HardwareErrorCode.DeviceOpenedPassphrase)
  }
  if (passphraseProtection === false && passphraseState) {
    throw new HardwareError(HardwareErrorCode.DeviceNotOpenedPassphrase)
  }
}

/** Has the call's own wallet open before the device shows or signs anything: another one has other keys. */
export async function openWallet(device: Device, payload: CommonPayload): Promise<void> {
  const { passphraseState, skipPassphraseCheck } = payload
  if (device.features?.unlocked === false) await device.unlockDevice()
  checkPassphraseEnableState(payload, device.features?.passphrase_protection)
  if (skipPassphraseCheck) return

  const open = passphraseState
    ? await device.getPassphraseState({ expected: passphraseState })
    : { passphraseState: undefined, unlockedAttachPin: device.features?.unlocked_attach_pin === true }
  const isOther = passphraseState ? open.passphraseState !== passphraseState : open.unlockedAttachPin
  if (!isOther) {
    device.isWalletOpen = true
    return
  }
  device.forgetSessions()
  if (!open.unlockedAttachPin) throw new HardwareError(HardwareErrorCode.DeviceCheckPassphraseStateError)
  // Locked, it asks for a PIN again, which may be the right one then.
  await device.lockDevice().catch(() => undefined)
  throw new HardwareError(HardwareErrorCode.DeviceCheckUnlockTypeError)
}
