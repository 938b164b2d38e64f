import { memo } from 'react'
import { listItemPressStyle, SizableText, XStack } from '@components/index'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapToken } from '@shared/types/swapToken'
import { SwapTokenPicture } from './SwapTokenPicture'

type SwapPopularTokenGroupProps = { tokens: SwapToken[]; onSelectToken: (token: SwapToken) => unknown }

export const SwapPopularTokenGroup = memo(({ tokens, onSelectToken }: SwapPopularTokenGroupProps) => (
  <XStack flexWrap="wrap" gap="$2" px="$5" pb="$3">
    {tokens.map((token) => (
      <XStack
        key={token.contractAddress}
        role="button"
        alignItems="center"
        gap="$1.5"
        height="$9"
        pl="$2"
        pr="$3"
        borderRadius="$full"
        borderWidth={1}
        borderColor="$borderSubdued"
        hitSlop={{ top: 4, bottom: 4 }}
        {...listItemPressStyle}
        onPress={() => onSelectToken(token)}
      >
        <SwapTokenPicture token={token} size="xs" />
        <SizableText size="$bodyMdMedium" userSelect="none">
          {cleanTokenSymbol(token.symbol)}
        </SizableText>
      </XStack>
    ))}
  </XStack>
))
SwapPopularTokenGroup.displayName = 'SwapPopularTokenGroup'
