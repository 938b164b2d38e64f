/*
 * Shows what an account holds with a provider: the active amount, the amount on its way back and
 * the total earned. PortfolioSection decides which rows appear and gives each the token's symbol,
 * and Amount formats the token amounts of all three alike. Amounts travel as strings; only the
 * total earned is calculated with, to show its value at the token's price.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'

/**
 * Passes hideValue for each token amount, so a new row built on it follows the same setting for
 * hiding balances.
 */
const Amount = ({ amount, tokenSymbol }: { amount: string; tokenSymbol: string }) => (
  <NumberSizeableTextWrapper
    hideValue
    size="$bodyLgMedium"
    formatter="balance"
    formatterOptions={{ tokenSymbol }}
  >
    {amount}
  </NumberSizeableTextWrapper>
)

type PendingInactiveItemProps = {
  pendingInactive: string
  pendingInactivePeriod: number
  tokenSymbol: string
}

/** What is on its way back. */
export function PendingInactiveItem(props: PendingInactiveItemProps) {
  // The translated message takes its value under the name number, hence the renaming: a period of
  // 3 is passed as { number: 3 }.
  const { pendingInactive, pendingInactivePeriod: number, tokenSymbol } = props
  const { formatMessage } = useIntl()
  return (
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <Amount amount={pendingInactive} tokenSymbol={tokenSymbol} />
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.earn_number_days_left }, { number })}
      </SizableText>
    </XStack>
  )
}

type TotalEarnedItemProps = { tokenSymbol: string; totalEarned: string; price?: string }

export function TotalEarnedItem({ tokenSymbol, totalEarned, price }: TotalEarnedItemProps) {
  const { formatMessage } = useIntl()
  // A price of '2' and earnings of '1.5' give 3. If the product isn't finite, only this value is
  // left out and the token amount above it stays.
  const value = toDecimal(price).times(toDecimal(totalEarned))
  return (
    <XStack alignItems="center" gap="$3">
      <Icon name="ChartColumnarOutline" color="$iconSubdued" />
      <YStack flex={1}>
        <Amount amount={totalEarned} tokenSymbol={tokenSymbol} />
        {value.isFinite() && (
          <NumberSizeableTextWrapper hideValue size="$bodyMd" color="$textSubdued" formatter="balance">
            {value.toFixed()}
          </NumberSizeableTextWrapper>
        )}
      </YStack>
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.earn_referral_total_earned })}
      </SizableText>
    </XStack>
  )
}

/** What the account has there. */
export function PortfolioSection({ details }: { details: StakeProtocolDetails }) {
  // A pending amount without a period is shown with 0 days left.
  const { token, active, pendingInactive, pendingInactivePeriod = 0, totalRewardAmount } = details
  const { formatMessage } = useIntl()
  // Each row needs the token's symbol, so without a token nothing is drawn. The amounts are
  // strings tested only for being there: '0' is truthy and still gets its row.
  if (!token || !(active || pendingInactive || totalRewardAmount)) return null
  const tokenSymbol = token.info.symbol
  return (
    <YStack gap="$4">
      {active && (
        <XStack alignItems="center" justifyContent="space-between" gap="$3">
          <Amount amount={active} tokenSymbol={tokenSymbol} />
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.earn_active })}
          </SizableText>
        </XStack>
      )}
      {pendingInactive && (
        <PendingInactiveItem
          pendingInactive={pendingInactive}
          pendingInactivePeriod={pendingInactivePeriod}
          tokenSymbol={tokenSymbol}
        />
      )}
      {totalRewardAmount && (
        <TotalEarnedItem tokenSymbol={tokenSymbol} totalEarned={totalRewardAmount} price={token.price} />
      )}
    </YStack>
  )
}
