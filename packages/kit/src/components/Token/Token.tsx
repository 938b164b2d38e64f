import type { ReactNode } from 'react'
import {
  getTokenValue,
  Icon,
  Image,
  Stack,
  type IconName,
  type RadiusValue,
  type SizeToken,
  type StackProps,
} from '@components/index'
import { NameAvatar } from '../LetterAvatar/NameAvatar'
import { NetworkAvatar } from '../NetworkAvatar/NetworkAvatar'

type TokenSize = 'xs' | 'sm' | 'md' | 'lg' | 'xl'

type TokenProps = Omit<StackProps, 'children'> & {
  size?: TokenSize
  tokenImageUri?: string
  /** Names a token that has no picture. */
  symbol?: string
  fallbackIcon?: IconName
  /** Has corners in place of a circle. */
  isNFT?: boolean
  /** The small picture at the edge; without it, `showNetworkIcon` shows that of the network. */
  networkImageUri?: string
  networkId?: string
  showNetworkIcon?: boolean
  borderRadius?: RadiusValue
}

const sizes: Record<TokenSize, { side: SizeToken; badge: SizeToken; icon: SizeToken }> = {
  xs: { side: '$5', badge: '$2', icon: '$3' },
  sm: { side: '$6', badge: '$2.5', icon: '$4' },
  md: { side: '$8', badge: '$3.5', icon: '$5' },
  lg: { side: '$10', badge: '$4', icon: '$6' },
  xl: { side: '$12', badge: '$5', icon: '$7' },
}

const badgeBorder = 2

function NetworkBadge({ size, children }: { size: SizeToken; children: ReactNode }) {
  return (
    <Stack
      position="absolute"
      right={-badgeBorder * 2}
      bottom={-badgeBorder}
      borderWidth={badgeBorder}
      borderColor="$bgApp"
      borderRadius="$full"
      bg="$bgApp"
      width={getTokenValue(size) + 2 * badgeBorder}
    >
      {children}
    </Stack>
  )
}

/** The picture of a token or an NFT. */
export function Token(props: TokenProps) {
  const { size = 'lg', tokenImageUri, symbol, fallbackIcon, isNFT = false, ...others } = props
  const { networkImageUri, networkId, showNetworkIcon = false, borderRadius, ...settings } = others
  const { side, badge, icon } = sizes[size]
  const radius = borderRadius ?? (isNFT ? '$2' : '$full')

  const fallback =
    symbol && !fallbackIcon && !isNFT ? (
      <NameAvatar name={symbol} size={side} borderRadius={radius} />
    ) : (
      <Image.Fallback bg="$bgStrong">
        <Icon
          name={fallbackIcon ?? (isNFT ? 'ImageMountainsOutline' : 'CryptoCoinOutline')}
          size={icon}
          color="$iconSubdued"
        />
      </Image.Fallback>
    )
  const networkBadge = networkImageUri ? (
    <Image src={networkImageUri} size={badge} borderRadius="$full" />
  ) : (
    showNetworkIcon && networkId && <NetworkAvatar networkId={networkId} size={badge} />
  )
  return (
    <Stack flexShrink={0} {...settings}>
      <Image src={tokenImageUri} size={side} borderRadius={radius} fallback={fallback} />
      {networkBadge && <NetworkBadge size={badge}>{networkBadge}</NetworkBadge>}
    </Stack>
  )
}
