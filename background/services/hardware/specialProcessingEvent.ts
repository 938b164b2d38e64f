import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SdkMessagePayload } from '@hardware-sdk/core/definitions/events'
import { CoreSDKLoader } from '@hardware-sdk/CoreSDKLoader'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import type { HardwareUiState } from '@shared/types/hardwareUiState'

type UiPayload = HardwareUiState['payload']
type OriginEvent = { type: Action; payload?: SdkMessagePayload }
type Request = { uiRequestType: Action; payload: UiPayload }

/** By the protocol's names for the ways in which a PIN is asked for. */
const pinTypes: Partial<Record<string, UiPayload['requestPinType']>> = {
  [Action.REQUEST_PIN_TYPE_PIN_ENTRY]: 'PinEntry',
  [Action.REQUEST_PIN_TYPE_ATTACH_PIN]: 'AttachPin',
  PinMatrixRequestType_AttachToPin: 'AttachPin',
}

/** The device asks on its own screen already, and waits for no answer of the app. */
const isAskedOnDevice = ({ type, device }: SdkMessagePayload): boolean =>
  type === Action.REQUEST_PIN_TYPE_PIN_ENTRY ||
  type === Action.REQUEST_PIN_TYPE_ATTACH_PIN ||
  isHavraDevice(device?.deviceType)

/** A device whose owner never chose may be typed on in the app. */
async function allowsPinInApp({
  backgroundApi: { localDb },
  device,
}: {
  backgroundApi: BackgroundApi
  device: SdkMessagePayload['device']
}): Promise<boolean> {
  const stored =
    device &&
    (await localDb.getDeviceByQuery({
      connectId: device.connectId,
      featuresDeviceId: device.deviceId ?? undefined,
    }))
  if (stored?.settings?.inputPinOnSoftware === false) return false
  const { supportInputPinOnSoftware } = await CoreSDKLoader()
  return supportInputPinOnSoftware(device?.features).support
}

/** What the dialogs show of a device's request: the request itself says which device that is, stored or not. */
export async function specialProcessingEvent({
  backgroundApi,
  originEvent: { type, payload: asked = {} },
  usedPayload,
}: {
  backgroundApi: BackgroundApi
  originEvent: OriginEvent
  usedPayload: UiPayload
}): Promise<Request> {
  const show = (uiRequestType: Action, more: Partial<UiPayload> = {}): Request => ({
    uiRequestType,
    payload: { ...usedPayload, ...more, uiRequestType },
  })
  switch (type) {
    case Action.REQUEST_PIN: {
      const requestPinType = pinTypes[asked.type ?? '']
      if (isAskedOnDevice(asked)) return show(Action.EnterPinOnDevice, { requestPinType })
      if (await allowsPinInApp({ backgroundApi, device: asked.device })) return show(type, { requestPinType })
      await backgroundApi.serviceHardwareUI.showEnterPinOnDevice()
      return show(Action.EnterPinOnDevice, { requestPinType })
    }
    case Action.REQUEST_PASSPHRASE:
      return show(type, { existsAttachPinUser: asked.existsAttachPinUser })
    case Action.FIRMWARE_TIP:
      return show(type, { firmwareTipData: asked.data })
    case Action.FIRMWARE_PROGRESS:
      return show(type, { firmwareProgress: asked.progress, firmwareProgressType: asked.progressType })
    default:
      return show(type)
  }
}
