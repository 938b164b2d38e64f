/*
 * Draws a token's or NFT's picture, with initials or an icon to fall back on and, if asked for, a
 * small network picture at its lower right. Network, contract and symbol are joined into one
 * identity, on which both the namesake check and the picture lookup rest. A namesake gets neither
 * the picture handed in nor initials, so it doesn't look like the token whose name it goes by.
 */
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
import { useNetwork } from '@kit/hooks/useNetwork'
import { findTokenPicture } from '@kit/pictures/findPicture'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { NameAvatar } from '../LetterAvatar/NameAvatar'
import { NetworkAvatar } from '../NetworkAvatar/NetworkAvatar'
import { useIsNamesake } from './useIsNamesake'

type TokenSize = 'xs' | 'sm' | 'md' | 'lg' | 'xl'

type TokenProps = Omit<StackProps, 'children'> & {
  size?: TokenSize
  tokenImageUri?: string
  /** Names a token that has no picture. */
  symbol?: string
  /** Its contract, by which well-known tokens are found. Empty for a native coin. */
  tokenAddress?: string
  isNative?: boolean
  fallbackIcon?: IconName
  /** Has corners in place of a circle. */
  isNFT?: boolean
  /** The small picture at the edge; without it, `showNetworkIcon` shows that of the network. */
  networkImageUri?: string
  networkId?: string
  showNetworkIcon?: boolean
  /** Reads out the network’s name, where only its picture tells it. */
  isNetworkNamed?: boolean
  borderRadius?: RadiusValue
}

/**
 * For each size, the side of the picture, the side of the network badge and the size of the
 * fallback icon.
 */
const sizes: Record<TokenSize, { side: SizeToken; badge: SizeToken; icon: SizeToken }> = {
  xs: { side: '$5', badge: '$2', icon: '$3' },
  sm: { side: '$6', badge: '$2.5', icon: '$4' },
  md: { side: '$8', badge: '$3.5', icon: '$5' },
  lg: { side: '$10', badge: '$4', icon: '$6' },
  xl: { side: '$12', badge: '$5', icon: '$7' },
}

/**
 * Goes into the badge's offsets and its width as well, so a change here moves and widens the
 * badge.
 */
const badgeBorder = 2

type NetworkBadgeProps = {
  size: SizeToken
  /** Of the network whose name is read out. */
  networkId?: string
  children: ReactNode
}

function NetworkBadge({ size, networkId, children }: NetworkBadgeProps) {
  const name = useNetwork({ networkId })?.name
  // The width adds the border on both sides: a badge of 16 becomes 16 + 2 * 2 = 20 wide. Without a
  // name, role and label stay undefined and the badge isn't announced as an image.
  return (
    <Stack
      role={name ? 'img' : undefined}
      aria-label={name}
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
  const { networkImageUri, networkId, showNetworkIcon = false, isNetworkNamed = false, ...looks } = others
  // What is left in settings goes to the outer Stack; the radius is taken out because it belongs
  // to the picture.
  const { borderRadius, tokenAddress, isNative, ...settings } = looks
  const token = { networkId, address: tokenAddress, isNative, symbol }
  const isNamesake = useIsNamesake(token)
  const { side, badge, icon } = sizes[size]
  const radius = borderRadius ?? (isNFT ? '$2' : '$full')
  const coinIcon = isNamesake ? 'QuestionmarkOutline' : 'CryptoCoinOutline'

  // Initials need a symbol and give way to a fallback icon from the caller, which wins over the
  // icons chosen here too.
  const fallback =
    symbol && !fallbackIcon && !isNFT && !isNamesake ? (
      <NameAvatar name={cleanTokenSymbol(symbol)} size={side} borderRadius={radius} />
    ) : (
      <Image.Fallback bg="$bgStrong">
        <Icon
          name={fallbackIcon ?? (isNFT ? 'ImageMountainsOutline' : coinIcon)}
          size={icon}
          color="$iconSubdued"
        />
      </Image.Fallback>
    )
  // An empty URI also leads to the lookup, which NFTs skip. Undefined leaves only the fallback to
  // draw.
  const picture = isNamesake ? undefined : tokenImageUri || (isNFT ? undefined : findTokenPicture(token))
  // A network picture from the caller shows even without showNetworkIcon; the network's own needs
  // both that and an id.
  const networkBadge = networkImageUri ? (
    <Image src={networkImageUri} size={badge} borderRadius="$full" />
  ) : (
    showNetworkIcon && networkId && <NetworkAvatar networkId={networkId} size={badge} />
  )
  return (
    <Stack flexShrink={0} {...settings}>
      <Image src={picture} size={side} borderRadius={radius} fallback={fallback} />
      {networkBadge && (
        <NetworkBadge size={badge} networkId={isNetworkNamed ? networkId : undefined}>
          {networkBadge}
        </NetworkBadge>
      )}
    </Stack>
  )
}
