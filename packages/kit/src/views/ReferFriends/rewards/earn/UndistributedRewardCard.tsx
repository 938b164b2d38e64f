/*
 * Shows the sum of rewards not paid out yet in large figures, with an optional button for an
 * explanation. Very small sums are formatted by another path than the rest. The remaining props go
 * to the outer stack after the defaults, so a caller can replace its padding or testID.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, XStack, YStack, type StackProps } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'

/**
 * The bounds are exclusive: 0.004 is tiny, while 0 and 0.01 are not.
 */
const smallest = 0.01

type UndistributedRewardCardProps = Omit<StackProps, 'children'> & {
  /** In the page's currency. */
  value: number | string
  showIcon?: boolean
  /**
   * Has no effect without showIcon, since the button isn't rendered then.
   */
  onIconPress?: () => void
}

export function UndistributedRewardCard({
  value,
  showIcon = false,
  onIconPress,
  ...props
}: UndistributedRewardCardProps) {
  const { formatMessage } = useIntl()
  // Needed for the comparisons alone, as value may be a string; what gets formatted is the value
  // as it came.
  const amount = toDecimal(value)
  const isTiny = amount.gt(0) && amount.lt(smallest)
  return (
    <YStack px="$5" py="$5" gap="$1" testID="UndistributedRewardCard" {...props}>
      <XStack alignItems="center" gap="$1">
        <SizableText color="$textSubdued">
          {formatMessage({ id: ETranslations.referral_reward_undistributed })}
        </SizableText>
        {showIcon && (
          <IconButton
            variant="tertiary"
            size="small"
            icon="InfoCircleOutline"
            title={formatMessage({ id: ETranslations.referral_earn_reward_details })}
            onPress={onIconPress}
          />
        )}
      </XStack>
      {isTiny ? (
        <SizableText size="$heading5xl" fontVariant="tabular-nums">
          {numberFormat(value, { formatter: 'value', formatterOptions: { currency: '$' } })}
        </SizableText>
      ) : (
        <Currency size="$heading5xl" formatter="value" fontVariant="tabular-nums">
          {value}
        </Currency>
      )}
    </YStack>
  )
}
