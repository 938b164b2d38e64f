import { Icon, Image, Stack, type IconName, type SizeToken, type StackProps } from '@components/index'
import { getDeviceAvatarImage } from '@shared/hardware/getDeviceAvatarImage'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import { DeviceDrawing } from '../Hardware/DeviceDrawing'
import { readDeviceImage } from '../Hardware/deviceShapes'
import { getWalletPicture } from './getWalletPicture'

export type AvatarWallet = {
  avatarInfo?: WalletAvatarInfo
  /** Its picture is the wallet's, unless that has one of its own. */
  associatedDeviceInfo?: { deviceType: string; uuid: string }
}

export type WalletAvatarProps = Omit<StackProps, 'children'> & {
  wallet?: AvatarWallet
  /** Names the picture where there is no wallet yet. */
  img?: string
  size?: 'small' | SizeToken
  /** Marks the wallet of a device that is connected now. */
  status?: 'connected'
}

/** The wallets that hold single accounts. */
const icons: Record<string, IconName | undefined> = {
  othersImported: 'KeyOutline',
  othersWatching: 'EyeOutline',
  othersExternal: 'LinkOutline',
}

export function WalletAvatar({ wallet, img, size = '$10', status, ...props }: WalletAvatarProps) {
  const side = size === 'small' ? '$6' : size
  const ofDevice = wallet?.associatedDeviceInfo
  const name =
    wallet?.avatarInfo?.img ?? (ofDevice ? getDeviceAvatarImage(ofDevice.deviceType, ofDevice.uuid) : img)
  const picture = getWalletPicture(name)
  const device = readDeviceImage(name)
  return (
    <Stack width={side} height={side} flexShrink={0} {...props}>
      {picture ? (
        <Image src={picture} size="100%" borderRadius="$2" />
      ) : (
        <Stack flex={1} alignItems="center" justifyContent="center" borderRadius="$2" bg="$bgStrong">
          {device ? (
            <DeviceDrawing {...device} />
          ) : (
            <Icon name={icons[name ?? ''] ?? 'WalletOutline'} size="60%" color="$iconSubdued" />
          )}
        </Stack>
      )}
      {status === 'connected' && (
        <Stack
          position="absolute"
          right={-3}
          bottom={-3}
          width="$3"
          height="$3"
          borderWidth={2}
          borderColor="$bgApp"
          borderRadius="$full"
          bg="$success10"
        />
      )}
    </Stack>
  )
}
