import { Icon, Image, type IconProps, type SizeToken, type StackProps } from '@components/index'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import { NameAvatar } from '../LetterAvatar/NameAvatar'

export type NetworkAvatarBaseProps = Omit<StackProps, 'children'> & {
  /** Finds the picture of a network that has no logo of its own. */
  networkId?: string
  logoURI?: string
  networkName?: string
  /** The app's own picture is shown at most, never one that its record names. */
  isCustomNetwork?: boolean
  isAllNetworks?: boolean
  allNetworksIconProps?: IconProps
  size?: SizeToken
}

/** The logo of a network whose record is at hand. */
export function NetworkAvatarBase(props: NetworkAvatarBaseProps) {
  const { networkId, logoURI, networkName = '', isCustomNetwork, isAllNetworks, ...others } = props
  const { allNetworksIconProps, size = '$6', ...settings } = others
  if (isAllNetworks) {
    return (
      <Icon
        name="AllNetworksSolid"
        size={size}
        color="$iconActive"
        flexShrink={0}
        {...allNetworksIconProps}
      />
    )
  }
  const letter = <NameAvatar name={networkName} size={size} {...settings} />
  const picture = (!isCustomNetwork && logoURI) || findNetworkPicture(networkId)
  if (!picture) return letter
  return <Image src={picture} size={size} borderRadius="$full" fallback={letter} {...settings} />
}
