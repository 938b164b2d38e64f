import { EDeviceType } from '@shared/enums/deviceType'
import { WalletAvatar, type WalletAvatarProps } from '../WalletAvatar/WalletAvatar'

type DeviceAvatarProps = Pick<WalletAvatarProps, 'size'> & { deviceType?: EDeviceType }

export const DeviceAvatar = ({ deviceType = EDeviceType.Unknown, size }: DeviceAvatarProps) => (
  <WalletAvatar img={deviceType} size={size} />
)
