import { Icon, Image, type IconProps, type SizeToken, type StackProps } from '@components/index'
import { NameAvatar } from '../LetterAvatar/NameAvatar'

export type NetworkAvatarBaseProps = Omit<StackProps, 'children'> & {
  logoURI?: string
  networkName?: string
  /** The user's own networks have no logo. */
  isCustomNetwork?: boolean
  isAllNetworks?: boolean
  allNetworksIconProps?: IconProps
  size?: SizeToken
}

/** The logo of a network whose record is at hand. */
export function NetworkAvatarBase(props: NetworkAvatarBaseProps) {
  const { logoURI, networkName = '', isCustomNetwork, isAllNetworks, allNetworksIconProps, ...others } = props
  const { size = '$6', ...settings } = others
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
  if (!logoURI || isCustomNetwork) return letter
  return <Image src={logoURI} size={size} borderRadius="$full" fallback={letter} {...settings} />
}
