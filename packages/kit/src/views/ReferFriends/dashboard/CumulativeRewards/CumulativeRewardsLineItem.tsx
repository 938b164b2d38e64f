/*
 * Shows one kind of reward as a coloured dot, a title and an amount.
 */
import { BigNumber } from 'bignumber.js'
import { SizableText, Stack, XStack, type ColorValue } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { toDecimal } from '@shared/numbers/toDecimal'

type CumulativeRewardsLineItemProps = {
  /** Of the dot. */
  bg: ColorValue
  title: string
  amount: string
}

/**
 * The amount stays a decimal until it is written, which avoids binary rounding: "12.345" becomes
 * "12.35" and "3" becomes "3.00". Titles shrink first, since `minWidth={0}` lets them wrap.
 */
export const CumulativeRewardsLineItem = ({ bg, title, amount }: CumulativeRewardsLineItemProps) => (
  <XStack alignItems="center" gap="$2">
    <Stack width="$2" height="$2" borderRadius="$full" bg={bg} flexShrink={0} />
    <SizableText size="$bodyMd" color="$textSubdued" flex={1} minWidth={0}>
      {title}
    </SizableText>
    <Currency size="$bodyMdMedium">{toDecimal(amount).toFixed(2, BigNumber.ROUND_HALF_UP)}</Currency>
  </XStack>
)
