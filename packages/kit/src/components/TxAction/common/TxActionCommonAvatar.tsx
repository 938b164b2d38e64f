import { Stack } from '@components/index'
import { Token } from '../../Token/Token'
import type { TxActionAvatar } from './TxActionAvatar'

type TxActionCommonAvatarProps = {
  avatar: TxActionAvatar
  networkId?: string
  /** Only the entries of the list of all networks have it. */
  networkLogoURI?: string
}

export function TxActionCommonAvatar({ avatar, networkId, networkLogoURI }: TxActionCommonAvatarProps) {
  const { src, symbols = [], isNFT, fallbackIcon } = avatar
  const look = { isNFT, fallbackIcon }
  if (src === undefined || typeof src === 'string') {
    return (
      <Token
        {...look}
        size="lg"
        tokenImageUri={src}
        symbol={symbols[0]}
        networkImageUri={networkLogoURI}
        networkId={networkId}
        showNetworkIcon={networkLogoURI !== undefined}
      />
    )
  }
  return (
    <Stack width="$10" height="$10" flexShrink={0}>
      <Token {...look} size="sm" tokenImageUri={src[0]} symbol={symbols[0]} />
      <Stack
        position="absolute"
        right={-2}
        bottom={-2}
        borderWidth={2}
        borderColor="$bgApp"
        borderRadius="$full"
      >
        <Token {...look} size="sm" tokenImageUri={src[1]} symbol={symbols[1]} />
      </Stack>
    </Stack>
  )
}
