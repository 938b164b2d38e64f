/*
 * Draws one token as a card that behaves as a checkbox, with a filled star when chosen and an
 * outlined one when not. It keeps no state: the parent passes `isChosen` and changes it on a
 * press.
 */
import { Icon, listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { cleanTokenName, cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { MarketRecommendedToken } from '@shared/types/marketToken'

type RecommendItemProps = { token: MarketRecommendedToken; isChosen: boolean; onPress: () => unknown }

/** A token that may be followed. */
export function RecommendItem({ token, isChosen, onPress }: RecommendItemProps) {
  const { chainId, contractAddress, isNative, logoUrl } = token
  // Cleaned once for the visible text, the accessible name and the picture, so that all three
  // agree.
  const symbol = cleanTokenSymbol(token.symbol)
  // Each card starts at 240 and may grow. In a row 600 wide two cards take 480 and share what is
  // left, while a third would need 720 and wraps.
  return (
    <XStack
      role="checkbox"
      aria-checked={isChosen}
      aria-label={symbol}
      alignItems="center"
      flexGrow={1}
      flexBasis={240}
      gap="$3"
      p="$3"
      minHeight={64}
      borderRadius="$3"
      bg="$bgSubdued"
      {...listItemPressStyle}
      onPress={onPress}
    >
      <Token
        size="md"
        tokenImageUri={logoUrl}
        symbol={symbol}
        tokenAddress={contractAddress}
        isNative={isNative}
        networkId={chainId}
        showNetworkIcon
      />
      <YStack flex={1} minWidth={0}>
        <SizableText size="$bodyLgMedium" numberOfLines={1} userSelect="none">
          {symbol}
        </SizableText>
        <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1} userSelect="none">
          {cleanTokenName(token.name)}
        </SizableText>
      </YStack>
      <Icon
        name={isChosen ? 'StarSolid' : 'StarOutline'}
        size="$5"
        color={isChosen ? '$iconActive' : '$iconSubdued'}
        flexShrink={0}
      />
    </XStack>
  )
}
