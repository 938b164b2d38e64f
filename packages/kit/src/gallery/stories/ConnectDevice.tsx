/*
 * Shows notices and checks from connecting a hardware wallet without needing a device: Bluetooth
 * trouble in three states, a matching and a differing firmware hash row, and the set-up guide.
 */
import { YStack } from '@components/index'
import { VerifyHashRow } from '@kit/components/FirmwareVerify/VerifyHashRow'
import { BluetoothNotice } from '@kit/views/AddWallet/components/ConnectYourDevice/BluetoothNotice'
import { SetUpGuide } from '@kit/views/AddWallet/components/CheckAndUpdate/SetUpGuide'
import { Layout } from '@components/gallery/Layout'

/**
 * Both hash rows show this same text. Whether a row counts as a match comes from isMatch alone, so
 * nothing is compared here.
 */
const build = '4.20.0 (simulated-9feb539)'

function Demo() {
  return (
    <YStack gap="$8" maxWidth={350}>
      {(['off', 'unauthorized', 'unsupported'] as const).map((state) => (
        <BluetoothNotice key={state} state={state} />
      ))}
      <YStack role="list" gap="$4">
        <VerifyHashRow isMatch title="Firmware" result={build} releaseUrl="https://example.com" />
        <VerifyHashRow isMatch={false} title="Bootloader" result={build} />
      </YStack>
      <SetUpGuide deviceType="tarnel" />
    </YStack>
  )
}

const ConnectDeviceStory = () => (
  <Layout
    componentName="ConnectDevice"
    getFilePath={() => 'packages/kit/src/gallery/stories/ConnectDevice.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default ConnectDeviceStory
