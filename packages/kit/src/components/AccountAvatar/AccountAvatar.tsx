/*
 * Draws the square picture of an account, with an optional network badge at its lower right
 * corner. The account's records are boiled down to one seed string, the seed becomes a drawn
 * picture, and a picture handed in by the caller takes precedence over that. Without either, the
 * wallet's avatar or an empty box fills the place. The size is resolved to one token first, since
 * the frame, the picture and the badge's position are all worked out from it.
 */
import type { ReactElement } from 'react'
import {
  getTokenValue,
  Image,
  Stack,
  withStaticProperties,
  type ImageSource,
  type SizeToken,
  type StackProps,
} from '@components/index'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { NetworkAvatar } from '../NetworkAvatar/NetworkAvatar'
import { WalletAvatar, type AvatarWallet } from '../WalletAvatar/WalletAvatar'
import { DefaultEmptyAccount, DefaultImageFallback, DefaultImageLoading } from './AccountAvatarParts'
import { useBlockieImageUri } from './useBlockieImageUri'

type AccountRecord = Pick<DBAccount, 'id' | 'address' | 'indexedAccountId'>

type AccountAvatarProps = Omit<StackProps, 'children'> & {
  size?: 'default' | 'medium' | 'small' | SizeToken
  /** A picture of the account's own. */
  src?: string
  source?: ImageSource
  address?: string
  account?: AccountRecord
  indexedAccount?: Pick<DBIndexedAccount, 'id'>
  dbAccount?: AccountRecord
  /** Shown where there is no account. */
  wallet?: AvatarWallet
  /** Puts the network's logo at the edge. */
  networkId?: string
  loading?: ReactElement
  loadingProps?: StackProps & { delayMs?: number }
  fallback?: ReactElement
  fallbackProps?: StackProps
}

const namedSizes = { default: '$10', medium: '$8', small: '$6' } as const
const badgeOverhang = 4

type Size = NonNullable<AccountAvatarProps['size']>
/**
 * Tells a named size from a token: 'small' is a key of the table and becomes '$6', while '$8' is
 * none and is used as it is.
 */
const isNamed = (size: Size): size is keyof typeof namedSizes => size in namedSizes

type KnownAccount = Pick<AccountAvatarProps, 'address' | 'account' | 'indexedAccount' | 'dbAccount'>

/** An account of a wallet looks the same on all networks, whichever of its records is at hand. */
const seedOf = ({ account, dbAccount, indexedAccount, address }: KnownAccount) => {
  const known = account ?? dbAccount
  // Ids shared by all networks come before the address, which may differ between them. With `||`
  // an empty string is passed over like a missing value. An indexed account 'hd-1--0' and a
  // network account whose indexedAccountId is 'hd-1--0' thus give the same seed.
  return indexedAccount?.id || known?.indexedAccountId || address || known?.address || known?.id
}

function NetworkBadge({ side, networkId }: { side: SizeToken; networkId: string }) {
  const isSmall = getTokenValue(side) <= getTokenValue(namedSizes.small)
  const badge = isSmall ? '$4' : '$5'
  // Lets the badge stick out by the overhang at the right and at the bottom. With a side of 40 and
  // a badge of 20 the offset is 40 + 4 - 20 = 24, so the badge ends at 44.
  const offset = getTokenValue(side) + badgeOverhang - getTokenValue(badge)
  return (
    <Stack
      position="absolute"
      left={offset}
      top={offset}
      width={badge}
      height={badge}
      alignItems="center"
      justifyContent="center"
      borderRadius="$full"
      bg="$bgApp"
    >
      <NetworkAvatar networkId={networkId} size={isSmall ? '$3' : '$4'} />
    </Stack>
  )
}

function BasicAccountAvatar(props: AccountAvatarProps) {
  const { size = 'default', src, source, address, account, indexedAccount, dbAccount, ...others } = props
  const { wallet, networkId, loading, loadingProps, fallback, fallbackProps, ...settings } = others
  // Called on each render, even when the caller has a picture, because a hook can't be called
  // conditionally.
  const blockie = useBlockieImageUri(seedOf({ address, account, indexedAccount, dbAccount }))
  const side = isNamed(size) ? namedSizes[size] : size
  // An empty `src` falls through to the drawn picture, which is itself empty when there is no
  // seed.
  const picture = source ?? (src || blockie)

  const renderPicture = () => {
    // Reached only without a picture from the caller and without a seed. Further down, a loading
    // state is given only to the caller's own pictures, not to a drawn one.
    if (!picture) return wallet ? <WalletAvatar wallet={wallet} size={side} /> : <DefaultEmptyAccount />
    return (
      <Image
        source={picture}
        size={side}
        borderRadius="$2"
        fallback={fallback ?? <DefaultImageFallback {...fallbackProps} />}
      >
        {(source || src) && (loading ?? <DefaultImageLoading {...loadingProps} />)}
      </Image>
    )
  }
  // The caller's settings come last, so they can override the width and height set here.
  return (
    <Stack width={side} height={side} flexShrink={0} borderRadius="$2" {...settings}>
      {renderPicture()}
      {networkId && <NetworkBadge side={side} networkId={networkId} />}
    </Stack>
  )
}

/** The picture of an account. */
export const AccountAvatar = withStaticProperties(BasicAccountAvatar, { Loading: DefaultImageLoading })
