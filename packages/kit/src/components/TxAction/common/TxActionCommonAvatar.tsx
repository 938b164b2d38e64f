/*
 * Draws the picture of an action, either as one large token or as two small ones overlapping. The
 * type of src decides: a pair of addresses gives the pair, while a string or nothing gives the
 * single picture.
 */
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
  const { src, tokens = [], isNFT, fallbackIcon } = avatar
  // Starts from two fixed places, so both results exist even when tokens is empty. A token's own
  // network wins over that of the row, as the two sides of a pair may be on different networks.
  const [first, second] = [tokens[0], tokens[1]].map((token) => ({
    isNFT,
    fallbackIcon,
    symbol: token?.symbol,
    tokenAddress: token?.address,
    isNative: token?.isNative,
    networkId: token?.networkId ?? networkId,
  }))
  // With src missing, only the first token is drawn, even if two were given.
  if (src === undefined || typeof src === 'string') {
    return (
      <Token
        {...first}
        size="lg"
        tokenImageUri={src}
        networkImageUri={networkLogoURI}
        showNetworkIcon={networkLogoURI !== undefined}
      />
    )
  }
  return (
    <Stack width="$10" height="$10" flexShrink={0}>
      <Token {...first} size="sm" tokenImageUri={src[0]} />
      <Stack
        position="absolute"
        right={-2}
        bottom={-2}
        borderWidth={2}
        borderColor="$bgApp"
        borderRadius="$full"
      >
        <Token {...second} size="sm" tokenImageUri={src[1]} />
      </Stack>
    </Stack>
  )
}
