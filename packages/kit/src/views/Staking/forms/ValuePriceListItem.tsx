/*
 * Shows a token amount with its fiat worth in brackets, stacked at the right edge on narrow
 * screens and side by side from the $gtMd breakpoint up. Both numbers get hideValue, so a change
 * to one should be made to the other as well.
 */
import { SizableText, XStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'

/** An amount that the account has, and what it is worth. */
export const ValuePriceListItem = ({
  amount,
  tokenSymbol,
  fiatSymbol,
  fiatValue,
}: {
  amount: string
  tokenSymbol: string
  fiatSymbol: string
  /**
   * Undefined or empty leaves out the brackets too; '0' is a non-empty string and is shown.
   */
  fiatValue?: string
}) => (
  <XStack
    flexDirection="column"
    alignItems="flex-end"
    $gtMd={{ flexDirection: 'row', alignItems: 'center' }}
    columnGap="$1"
    flexShrink={1}
    minWidth={0}
  >
    <NumberSizeableTextWrapper
      size="$bodyLgMedium"
      textAlign="right"
      wordBreak="break-all"
      formatter="balance"
      formatterOptions={{ tokenSymbol }}
      hideValue
    >
      {amount}
    </NumberSizeableTextWrapper>
    {fiatValue && (
      <SizableText color="$textSubdued" textAlign="right" wordBreak="break-all">
        (
        <NumberSizeableTextWrapper
          size="$bodyMd"
          color="$textSubdued"
          formatter="value"
          formatterOptions={{ currency: fiatSymbol }}
          hideValue
        >
          {fiatValue}
        </NumberSizeableTextWrapper>
        )
      </SizableText>
    )}
  </XStack>
)
