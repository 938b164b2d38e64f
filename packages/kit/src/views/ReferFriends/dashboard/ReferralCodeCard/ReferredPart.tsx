/*
 * Shows how many wallets and orders the invitations have brought, under a label given by the card,
 * with a button to the list. On `$xs` screens the row becomes a column and the button drops below
 * the counts.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralSummary } from '@shared/types/referral'
import { ReferralListButton } from '../ReferralListButton'

type ReferredPartProps = Pick<ReferralSummary, 'referred'> & { label: string }

/**
 * The space after the name sits in the template string because JSX drops whitespace at a line
 * break, and name and number would run together.
 */
const Count = ({ name, count }: { name: ETranslations; count: number }) => (
  <SizableText size="$bodyMd" color="$textSubdued">
    {`${useIntl().formatMessage({ id: name })} `}
    <SizableText size="$bodyMdMedium">{count}</SizableText>
  </SizableText>
)

/** How many have come. */
export const ReferredPart = ({ referred: { wallets, orders }, label }: ReferredPartProps) => (
  <XStack alignItems="center" gap="$3" $xs={{ flexDirection: 'column', alignItems: 'flex-start' }}>
    <YStack flex={1} minWidth={0} gap="$1">
      <SizableText size="$bodyMdMedium">{label}</SizableText>
      <XStack flexWrap="wrap" columnGap="$4">
        <Count name={ETranslations.referral_your_referred_wallets_details} count={wallets} />
        <Count name={ETranslations.referral_order_info} count={orders} />
      </XStack>
    </YStack>
    <ReferralListButton />
  </XStack>
)
