import { YStack } from '@components/index'
import { EnterBootModeGuide } from '@kit/views/FirmwareUpdate/errors/EnterBootModeGuide'
import { EDeviceType } from '@shared/enums/deviceType'

/** What no simulated device asks for. */
export default function FirmwareUpdateStory() {
  return (
    <YStack width={350} gap="$8">
      <EnterBootModeGuide deviceType={EDeviceType.Zelk} />
      <EnterBootModeGuide deviceType={EDeviceType.Tarnel} />
    </YStack>
  )
}
