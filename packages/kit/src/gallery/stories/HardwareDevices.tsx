/*
 * Lays out the device pictures and the prompts for PIN and passphrase side by side, with no device
 * behind them. Avatars come first, then one column with what is done on the device and one with
 * what is typed in the app. The forms' callbacks lead nowhere, so submitting changes nothing on
 * the page.
 */
import { XStack, YStack } from '@components/index'
import { CommonDeviceLoading } from '@kit/components/Hardware/CommonDeviceLoading'
import { ConfirmPassphrase } from '@kit/components/Hardware/ConfirmPassphrase'
import { EnterPassphraseOnDevice, EnterPinOnDevice } from '@kit/components/Hardware/DevicePanel'
import { EnterPin } from '@kit/components/Hardware/EnterPin'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { EDeviceType } from '@shared/enums/deviceType'
import { Layout } from '@components/gallery/Layout'

/**
 * Shared by the handlers below, which the forms are given but which have nothing to do here.
 */
const nothing = () => undefined

function Demo() {
  // The first row follows the EDeviceType enum, so a new type gets its avatar without a change
  // here. The second set appends a number to the type, giving the Ulvo's value followed by -1, -2
  // and -3. The two arrays are separate children, so their keys can't clash.
  return (
    <YStack gap="$8">
      <XStack flexWrap="wrap" gap="$4">
        {Object.values(EDeviceType).map((deviceType) => (
          <WalletAvatar key={deviceType} img={deviceType} size="$16" />
        ))}
        {[1, 2, 3].map((colour) => (
          <WalletAvatar key={colour} img={`${EDeviceType.Ulvo}-${colour}`} size="$16" />
        ))}
      </XStack>
      <XStack flexWrap="wrap" gap="$4" alignItems="flex-start">
        <YStack width={350} gap="$4">
          <CommonDeviceLoading deviceType={EDeviceType.Zelk} />
          <EnterPinOnDevice deviceType={EDeviceType.Havra} />
          <EnterPassphraseOnDevice deviceType={EDeviceType.Ulvo} />
        </YStack>
        <YStack width={350} gap="$8">
          <EnterPin onConfirm={nothing} switchOnDevice={nothing} />
          <ConfirmPassphrase
            isNew
            onConfirm={nothing}
            switchOnDevice={nothing}
            switchToAttachedPin={nothing}
          />
        </YStack>
      </XStack>
    </YStack>
  )
}

const HardwareDevicesStory = () => (
  <Layout
    componentName="HardwareDevices"
    getFilePath={() => 'packages/kit/src/gallery/stories/HardwareDevices.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default HardwareDevicesStory
