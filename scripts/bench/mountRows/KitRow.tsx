/*
 * Draws one list row from six kit primitives, the row number being its only input. Its element
 * count and nesting match the plain row it is timed against, and have to change together with it.
 */
import { Icon } from '@components/icons/Icon'
import { SizableText } from '@components/primitives/SizableText'
import { XStack, YStack } from '@components/primitives/stacks'

export function KitRow({ at }: { at: number }) {
  return (
    <XStack px="$4" py="$2" gap="$3" alignItems="center" bg="$bgApp" hoverStyle={{ bg: '$bgHover' }}>
      <Icon name="CoinOutline" size="$8" color="$iconSubdued" />
      <YStack flex={1} gap="$0.5" $gtMd={{ gap: '$1' }}>
        <SizableText size="$bodyLgMedium">Token {at}</SizableText>
        <SizableText color="$textSubdued">Network</SizableText>
      </YStack>
      <SizableText size="$bodyLgMedium" fontVariant="tabular-nums">
        {at}.25
      </SizableText>
    </XStack>
  )
}
