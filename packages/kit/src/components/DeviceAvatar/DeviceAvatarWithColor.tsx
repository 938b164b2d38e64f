import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { EDeviceType } from '@shared/enums/deviceType'
import { getDeviceAvatarImage } from '@shared/hardware/getDeviceAvatarImage'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import { WalletAvatar, type WalletAvatarProps } from '../WalletAvatar/WalletAvatar'

type DeviceAvatarWithColorProps = Pick<WalletAvatarProps, 'size'> & {
  deviceType: EDeviceType
  features: DeviceFeatures
}

/** That very device, in its colour. */
export function DeviceAvatarWithColor({ deviceType, features, size }: DeviceAvatarWithColorProps) {
  const { result: facts } = usePromiseResult(
    () => backgroundApiProxy.serviceHardware.getDeviceFacts({ features }),
    [features],
  )
  return <WalletAvatar img={getDeviceAvatarImage(deviceType, facts?.serialNumber ?? '')} size={size} />
}
