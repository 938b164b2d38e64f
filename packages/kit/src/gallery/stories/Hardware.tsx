/*
 * Imitates a hardware wallet's requests by writing them into the atoms that hold the hardware UI
 * state, so that prompts can be tried with no device attached. The buttons lead to generateAction,
 * which builds a complete state from an action and a few optional details and then stores it. One
 * table lists the actions with their payloads, and the list made from it is used both on the page
 * and inside a dialog. The last button is apart from this and converts a picture.
 */
import { hardwareUiStateAtom, hardwareUiStateCompletedAtom } from '@background/states/atoms'
import { Layout } from '@components/gallery/Layout'
import { samplePicture } from '@components/gallery/samplePicture'
import { Button, Dialog, YStack } from '@components/index'
import { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import { EDeviceType } from '@shared/enums/deviceType'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { createDevicePictures } from '@shared/images/createDevicePictures'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import { DemoButton } from '../DemoButton'

/**
 * Stands in the state itself and again in its payload, so the two name the same device.
 */
const connectId = '123'

type Request = {
  deviceType?: EDeviceType
  /**
   * Read for the firmware tip and the firmware progress only; with other actions it is ignored.
   */
  payload?: unknown
  /** What the device says itself. */
  rawPayload?: unknown
  /**
   * Left out, it stays undefined in the state. That is the only difference between the "Confirm
   * Passphrase" and "Enter Passphrase" buttons.
   */
  passphraseState?: string
}

/** Has the app show what a device would ask for. */
async function generateAction(
  action: Action,
  { deviceType = EDeviceType.Ulvo, payload, rawPayload, passphraseState }: Request = {},
): Promise<void> {
  // The payload's last two fields are added only for their own action, since spreading false adds
  // nothing. Progress goes through Number, so 40 stays 40, but an action sent without a payload
  // would give NaN.
  const state: HardwareUiState = {
    action,
    connectId,
    payload: {
      uiRequestType: action,
      eventType: '',
      deviceType,
      deviceId: '123',
      connectId,
      deviceMode: EKelvraDeviceMode.normal,
      isBootloaderMode: false,
      passphraseState,
      rawPayload,
      ...(action === Action.FIRMWARE_TIP && {
        firmwareTipData: payload as HardwareUiState['payload']['firmwareTipData'],
      }),
      ...(action === Action.FIRMWARE_PROGRESS && { firmwareProgress: Number(payload) }),
    },
  }
  // Closing the window and going back to the previous address are not prompts to put on screen, so
  // they skip this atom and are recorded in the completed one alone. Any other action is written
  // to both, this one first.
  if (action !== Action.CLOSE_UI_WINDOW && action !== Action.PREVIOUS_ADDRESS) {
    await hardwareUiStateAtom.set(state)
  }
  await hardwareUiStateCompletedAtom.set(state)
}

/** Each with what it comes with. */
const payloads: Record<Action, unknown> = {
  [Action.REQUEST_PIN]: undefined,
  [Action.REQUEST_BUTTON]: undefined,
  [Action.REQUEST_PASSPHRASE]: undefined,
  [Action.FIRMWARE_TIP]: { message: 'StartTransferData' },
  [Action.FIRMWARE_PROGRESS]: 40,
  [Action.CLOSE_UI_WINDOW]: undefined,
  [Action.PREVIOUS_ADDRESS]: undefined,
  [Action.BLUETOOTH_PERMISSION]: undefined,
  [Action.BLUETOOTH_CHARACTERISTIC_NOTIFY_CHANGE_FAILURE]: undefined,
  [Action.WEB_DEVICE_PROMPT_ACCESS_PERMISSION]: undefined,
  [Action.REQUEST_PIN_TYPE_PIN_ENTRY]: undefined,
  [Action.REQUEST_PIN_TYPE_ATTACH_PIN]: undefined,
  [Action.EnterPinOnDevice]: undefined,
  [Action.DeviceChecking]: undefined,
  [Action.BLUETOOTH_DEVICE_PAIRING]: undefined,
  [Action.BLUETOOTH_PERMISSION_UNAUTHORIZED]: undefined,
  [Action.DESKTOP_REQUEST_BLUETOOTH_PERMISSION]: undefined,
}
/**
 * Object.entries types its keys as plain strings, so the cast brings the action type back. The
 * Record type above demands an entry for each action, which means a new action fails to compile
 * until it is listed and so gets its button.
 */
const actions = Object.entries(payloads) as [Action, unknown][]

const HardwareActionTest = () => (
  <YStack gap="$2">
    {actions.map(([action, payload]) => (
      <Button key={action} onPress={() => generateAction(action, { payload })}>
        {action.replaceAll('_', ' ')}
      </Button>
    ))}
  </YStack>
)

/**
 * Called without a type it passes undefined on, and the default in generateAction then makes it an
 * Ulvo.
 */
const confirmOnDevice = (deviceType?: EDeviceType) => generateAction(Action.REQUEST_BUTTON, { deviceType })

/**
 * The same action as an ordinary confirmation. Only the raw payload's type tells that a passphrase
 * is to be typed on the device.
 */
const typePassphraseOnDevice = () =>
  generateAction(Action.REQUEST_BUTTON, { rawPayload: { type: 'ButtonRequest_PassphraseEntry' } })

/**
 * Puts the same buttons inside an open dialog, to see how prompts behave when one is already on
 * screen.
 */
const showInDialog = () =>
  Dialog.show({
    title: 'Test Hardware Action',
    renderContent: <HardwareActionTest />,
  })

/**
 * Both sizes have the same proportions, 480 / 800 and 144 / 240 both being 0.6, so the thumbnail
 * needs no other crop than the full picture. The result is dropped; the button learns only whether
 * the conversion succeeded.
 */
async function convertPicture() {
  await createDevicePictures({
    uri: samplePicture('#1d5fa8'),
    size: { width: 480, height: 800 },
    thumbnailSize: { width: 144, height: 240 },
  })
}

const Demo = () => (
  <YStack gap="$4">
    <Button onPress={() => confirmOnDevice()}>Confirm On Device (Toast)</Button>
    <Button onPress={() => confirmOnDevice(EDeviceType.Tarnel)}>Confirm On Tarnel (Toast)</Button>
    <Button onPress={() => confirmOnDevice(EDeviceType.Havra)}>Confirm On Havra (Toast)</Button>
    <Button onPress={() => generateAction(Action.EnterPinOnDevice)}>Enter PIN on Device</Button>
    <Button onPress={() => generateAction(Action.REQUEST_PIN)}>Enter PIN</Button>
    <Button onPress={typePassphraseOnDevice}>Enter Passphrase on Device</Button>
    <Button onPress={() => generateAction(Action.REQUEST_PASSPHRASE, { passphraseState: 'sample' })}>
      Enter Passphrase
    </Button>
    <Button onPress={() => generateAction(Action.REQUEST_PASSPHRASE)}>Confirm Passphrase</Button>
    <HardwareActionTest />
    <Button onPress={showInDialog}>Test Hardware Action Dialog & Toast from Dialog</Button>
    <DemoButton title="Test HomeScreen imagePathToHex" run={convertPicture} />
  </YStack>
)

export default function HardwareGallery() {
  return (
    <Layout
      componentName="Hardware"
      getFilePath={() => 'packages/kit/src/gallery/stories/Hardware.tsx'}
      elements={[{ title: 'Interactive with hardware wallet', element: Demo }]}
    />
  )
}
