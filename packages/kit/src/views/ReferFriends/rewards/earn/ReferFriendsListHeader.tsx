/*
 * Names the two columns above the accounts: the friend's address on the left, the reward on the
 * right. The outer padding of 5 matches that of the entries, whose trigger has 2 outside and 3
 * inside.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function ReferFriendsListHeader() {
  const { formatMessage } = useIntl()
  return (
    <XStack justifyContent="space-between" gap="$3" px="$5" py="$2">
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.referral_friends_address })}
      </SizableText>
      <SizableText size="$bodyMd" color="$textSubdued" textAlign="right">
        {formatMessage({ id: ETranslations.referral_order_reward })}
      </SizableText>
    </XStack>
  )
}
