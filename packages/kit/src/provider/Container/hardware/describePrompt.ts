import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HardwareUiState } from '@shared/types/hardwareUiState'

type PromptKind =
  | 'checking'
  | 'pin'
  | 'pinOnDevice'
  | 'passphrase'
  | 'newPassphrase'
  | 'passphraseOnDevice'
  | 'confirm'

export type DevicePrompt = { kind: PromptKind; title: ETranslations; description?: ETranslations }

/** What a request is about, in the protocol's names. */
export function readRequest({ payload: { rawPayload: asked } }: HardwareUiState) {
  const { type, device } = readFields(asked)
  const name = isPlainObject(device) ? device.name : undefined
  return {
    type: typeof type === 'string' ? type : '',
    deviceName: typeof name === 'string' ? name : undefined,
  }
}

const pinTitles: Partial<Record<string, ETranslations>> = {
  PinMatrixRequestType_NewFirst: ETranslations.hardware_new_pin,
  PinMatrixRequestType_NewSecond: ETranslations.hardware_new_pin_repeat,
  PinMatrixRequestType_AttachToPin: ETranslations.hardware_enter_pin_attached,
}

const confirmations: Partial<Record<string, ETranslations>> = {
  ButtonRequest_SignTx: ETranslations.hardware_confirm_payment_desc,
  ButtonRequest_SignMessage: ETranslations.hardware_confirm_message_desc,
  ButtonRequest_Address: ETranslations.hardware_confirm_same_desc,
}

/** On the device, nothing is typed twice. */
function describePassphraseOnDevice(passphraseState: string | undefined): ETranslations {
  if (passphraseState === undefined) return ETranslations.hardware_passphrase_new_on_device_desc
  return passphraseState
    ? ETranslations.hardware_passphrase_desc
    : ETranslations.hardware_passphrase_none_desc
}

/** What the user has to do now, and where. Nothing for what a page of its own shows, such as updates. */
export function describePrompt(state: HardwareUiState): DevicePrompt | undefined {
  const { type } = readRequest(state)
  switch (state.action) {
    case Action.DeviceChecking:
      return { kind: 'checking', title: ETranslations.hardware_checking_device }
    case Action.REQUEST_PIN:
      return {
        kind: 'pin',
        title: pinTitles[type] ?? ETranslations.hardware_enter_pin,
        description: ETranslations.hardware_enter_pin_desc,
      }
    case Action.EnterPinOnDevice:
      return {
        kind: 'pinOnDevice',
        title: ETranslations.hardware_enter_pin_on_device,
        description:
          state.payload.requestPinType === 'AttachPin'
            ? ETranslations.hardware_enter_pin_attached
            : undefined,
      }
    case Action.REQUEST_PASSPHRASE:
      return {
        kind: state.payload.passphraseState ? 'passphrase' : 'newPassphrase',
        title: ETranslations.global_enter_passphrase,
        description: state.payload.passphraseState
          ? ETranslations.hardware_passphrase_desc
          : ETranslations.hardware_passphrase_new_desc,
      }
    case Action.REQUEST_BUTTON:
      if (type === 'ButtonRequest_PassphraseEntry') {
        return {
          kind: 'passphraseOnDevice',
          title: ETranslations.hardware_enter_passphrase_on_device,
          description: describePassphraseOnDevice(state.payload.passphraseState),
        }
      }
      return {
        kind: 'confirm',
        title: ETranslations.hardware_confirm_on_device,
        description: confirmations[type] ?? ETranslations.hardware_confirm_on_device_desc,
      }
    default:
      return undefined
  }
}
