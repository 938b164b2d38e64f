import { YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { TokenAmount } from '@kit/components/TokenAmount/TokenAmount'
import type { ReferralReward } from '@shared/types/referral'

/** What a row has brought, at its end. */
export const RewardAmount = ({
  token,
  amount,
  fiatValue,
}: Pick<ReferralReward, 'token' | 'amount' | 'fiatValue'>) => (
  <YStack alignItems="flex-end" flexShrink={1} maxWidth="55%">
    <TokenAmount
      amount={amount}
      token={token}
      size="$bodyLgMedium"
      textAlign="right"
      fontVariant="tabular-nums"
    />
    <Currency size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
      {fiatValue}
    </Currency>
  </YStack>
)
