/*
 * Turns what a device asks during one call into messages for the app, and the app's answers into
 * replies for the device. A button needs no answer, so it covers the open question and is posted
 * at once. A PIN or a passphrase waits in `Prompts` until it is answered or the call's signal
 * aborts. `device.isWalletOpen` decides what is still allowed: once the call's wallet has been
 * checked, some questions end the call instead of reaching the app.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { DEVICE, UI_REQUEST, UI_RESPONSE } from '../definitions/events'
import { HardwareError } from '../definitions/HardwareError'
import type { CommonPayload, PostMessage } from '../methods/frame/BaseMethod'
import type { Device } from '../session/Device'
import type { DevicePrompts } from '../session/DeviceCommands'
import type { Prompts } from './Prompts'

/** About its PIN, which the app tells as one. */
const pinButtons: readonly unknown[] = ['ButtonRequest_PinEntry', 'ButtonRequest_AttachPin']

/** Has the SDK's user answer what a device asks during a call. */
export function createDevicePrompts({
  device,
  payload: { passphraseState, useEmptyPassphrase },
  prompts,
  post,
  signal,
}: {
  device: Device
  payload: CommonPayload
  prompts: Prompts
  post: PostMessage
  signal: AbortSignal
}): DevicePrompts {
  // A function rather than a value, so that each message describes the device as it is when the
  // message goes out.
  const describe = () => device.toMessageObject()
  /** Locked or restarted in the midst of a call, a device may come back with another wallet than was checked. */
  const refuseOtherPin = () => {
    // `openWallet` sets `isWalletOpen` after its check, so a PIN that is asked for before that
    // passes. Later one is refused only if the features also show a user attached to a PIN.
    if (device.isWalletOpen && device.features?.attach_to_pin_user) {
      throw new HardwareError(HardwareErrorCode.DeviceCheckUnlockTypeError)
    }
  }
  return {
    onButton: (request) => {
      const isAboutPin = pinButtons.includes(request.code)
      // Refusing comes before covering and posting: if it throws, the app is told nothing and the
      // open question stays as it was.
      if (isAboutPin) refuseOtherPin()
      prompts.cover()
      post({ type: DEVICE.BUTTON, payload: { ...request, device: describe() } })
      // The message above goes out under its own name only; this one reaches the listeners of
      // `UI_EVENT`, too. A PIN typed on the device looks like any PIN request to the app, but
      // nothing here waits for an answer.
      post(
        isAboutPin
          ? { type: UI_REQUEST.REQUEST_PIN, payload: { device: describe(), type: request.code } }
          : {
              type: UI_REQUEST.REQUEST_BUTTON,
              payload: {
                device: describe(),
                type: request.code,
                passphraseState: useEmptyPassphrase ? '' : passphraseState,
              },
            },
      )
    },

    getPin: async (type) => {
      refuseOtherPin()
      const { payload: pin } = await prompts.ask({
        type: UI_RESPONSE.RECEIVE_PIN,
        request: { type: UI_REQUEST.REQUEST_PIN, payload: { device: describe(), type } },
        signal,
      })
      return pin
    },

    getPassphrase: async ({ exists_attach_pin_user: existsAttachPinUser }) => {
      if (useEmptyPassphrase) {
        // Typed on the device, it may be another one all the same.
        if (!device.features?.passphrase_always_on_device) device.keepSession('')
        // Returns before the check of the open wallet below: the reply is the same each time, so a
        // device that asks again gets it again.
        return { passphrase: '' }
      }
      // The wallet has been compared with `passphraseState` by now. Another passphrase could open
      // a different one in the midst of the call.
      if (device.isWalletOpen) throw new HardwareError(HardwareErrorCode.DeviceCheckPassphraseStateError)
      const { payload: answer } = await prompts.ask({
        type: UI_RESPONSE.RECEIVE_PASSPHRASE,
        request: {
          type: UI_REQUEST.REQUEST_PASSPHRASE,
          payload: { device: describe(), passphraseState, existsAttachPinUser },
        },
        signal,
      })
      // Set before the first return, so it holds for all three kinds of answer. A missing `save`
      // counts as yes.
      device.remembersSession = answer.save ?? true
      // A PIN attached on the device goes before a passphrase typed there, and with either of them
      // `value` is ignored.
      if (answer.attachPinOnDevice) return { on_device_attach_pin: true }
      if (answer.passphraseOnDevice) return { on_device: true }
      // An "é" can be typed as one code point or as a letter and an accent. NFKD makes both the
      // same text, which matters because different bytes open different wallets.
      return { passphrase: answer.value.normalize('NFKD') }
    },
  }
}
