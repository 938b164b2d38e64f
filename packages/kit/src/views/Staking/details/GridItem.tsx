/*
 * Draws one cell of a grid of facts: a title with its tooltip, the value with an optional action,
 * and any tokens listed beneath. Cells take half the width, or a third on wider screens. The
 * action gets only a title and its record, without a position or token, so kinds that work on a
 * position have none to work on here.
 */
import { XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { EarnGridItem } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'
import { EarnTooltip } from '../components/EarnTooltip'
import { EarnValueText } from '../components/EarnValueText'
import { EarnActionIcon } from '../components/ProtocolDetails/EarnActionIcon'

type GridItemProps = EarnGridItem & {
  /** It tells what the user has. */
  isOwn?: boolean
}

/** One fact about a product, with what can be done about it. */
export const GridItem = ({ title, description, items, button, tooltip, isOwn }: GridItemProps) => {
  // The name needs its capital letter, because JSX reads lowercase names as built-in elements.
  const Description = isOwn ? EarnValueText : EarnText
  return (
    <YStack width="50%" pr="$3" pt="$5" gap="$1" $gtMd={{ width: '33.33%' }}>
      <XStack alignItems="center" gap="$1">
        <EarnText text={title} size="$bodyMd" color="$textSubdued" />
        <EarnTooltip title={title.text} tooltip={tooltip} />
      </XStack>
      <XStack alignItems="center" gap="$1">
        <Description text={description} size="$bodyLgMedium" flexShrink={1} overflowWrap="anywhere" />
        <EarnActionIcon title={title.text} actionIcon={button} />
      </XStack>
      {items?.map((item) => (
        <XStack key={item.title.text} alignItems="center" gap="$1.5">
          <Token size="xs" tokenImageUri={item.logoURI} symbol={item.title.text} />
          <EarnText text={item.title} size="$bodyLgMedium" flexShrink={1} />
        </XStack>
      ))}
    </YStack>
  )
}
