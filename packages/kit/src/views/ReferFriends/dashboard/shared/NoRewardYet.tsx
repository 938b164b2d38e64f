/*
 * Stands where there is no reward to show: a gift icon with a translated line, taking no props and
 * holding no state.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export const NoRewardYet = () => (
  <XStack alignItems="center" gap="$2">
    <Icon name="GiftOutline" size="$5" color="$iconSubdued" />
    <SizableText size="$bodyMd" color="$textSubdued">
      {useIntl().formatMessage({ id: ETranslations.referral_no_reward })}
    </SizableText>
  </XStack>
)
