import { NumberSizeableText, XStack } from '@components/index'

/** An amount, and what it is worth. */
export const ValuePriceListItem = ({
  amount,
  tokenSymbol,
  fiatSymbol,
  fiatValue,
}: {
  amount: string
  tokenSymbol: string
  fiatSymbol: string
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
    <NumberSizeableText
      size="$bodyLgMedium"
      textAlign="right"
      wordBreak="break-all"
      formatter="balance"
      formatterOptions={{ tokenSymbol }}
    >
      {amount}
    </NumberSizeableText>
    {fiatValue && (
      <XStack>
        <NumberSizeableText
          size="$bodyMd"
          color="$textSubdued"
          textAlign="right"
          wordBreak="break-all"
          formatter="value"
          formatterOptions={{ currency: fiatSymbol }}
        >
          {fiatValue}
        </NumberSizeableText>
      </XStack>
    )}
  </XStack>
)
