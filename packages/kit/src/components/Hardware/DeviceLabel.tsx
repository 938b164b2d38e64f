import { SizableText, XStack } from '@components/index'
import type { EDeviceType } from '@shared/enums/deviceType'
import { DeviceAvatar } from '../DeviceAvatar/DeviceAvatar'

/** Says which device is meant. */
export const DeviceLabel = ({ deviceType, name }: { deviceType?: EDeviceType; name: string }) => (
  <XStack gap="$2" alignItems="center">
    <DeviceAvatar deviceType={deviceType} size="small" />
    <SizableText flex={1} size="$bodyLgMedium" numberOfLines={1}>
      {name}
    </SizableText>
  </XStack>
)
