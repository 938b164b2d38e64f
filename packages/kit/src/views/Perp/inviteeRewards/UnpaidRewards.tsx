/*
 * Draws a card from the rewards that the modal spreads into it. The fiat value is shown in any
 * case, while the token amount and the invite code each depend on their own field being there.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { TokenAmount } from '@kit/components/TokenAmount/TokenAmount'
import { ETranslations } from '@shared/locale/ETranslations'
import type { InviteeRewards } from '@shared/types/referral'

/** What comes with the next payout, and whose code brings it. */
export function UnpaidRewards({ undistributed, token, inviteCode }: InviteeRewards) {
  const { formatMessage } = useIntl()
  // Without a token the amount is left out and the fiat value stands alone. An empty code drops
  // its whole row, label included, so that no label is left without a value.
  return (
    <YStack
      mx="$5"
      p="$4"
      gap="$1"
      borderWidth={1}
      borderColor="$borderSubdued"
      borderRadius="$4"
      bg="$bgSubdued"
    >
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.referral_reward_undistributed })}
      </SizableText>
      <Currency size="$heading3xl" fontVariant="tabular-nums">
        {undistributed.fiatValue}
      </Currency>
      {token && (
        <TokenAmount
          amount={undistributed.amount}
          token={token}
          size="$bodyMd"
          color="$textSubdued"
          fontVariant="tabular-nums"
        />
      )}
      {inviteCode && (
        <XStack justifyContent="space-between" gap="$3" mt="$2">
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.referral_invite_code })}
          </SizableText>
          <SizableText size="$bodyMdMedium">{inviteCode}</SizableText>
        </XStack>
      )}
    </YStack>
  )
}
