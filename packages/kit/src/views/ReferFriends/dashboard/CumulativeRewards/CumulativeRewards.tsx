/*
 * Shows the total of the rewards, a line for each kind and the payout address, all taken from the
 * summary in the props. The total is not added up here, so it need not equal the sum of the lines,
 * which are rounded one by one.
 */
import { useIntl } from 'react-intl'
import { Button, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralSummary } from '@shared/types/referral'
import { Card } from '../RewardCard'
import { SectionHeader } from '../SectionHeader'
import { useNavigateToRewardHistory } from '../../hooks/useNavigateToPages'
import { CumulativeRewardsLineItem } from './CumulativeRewardsLineItem'
import { PayoutAddressRow } from './PayoutAddressRow'

/**
 * Sets the order of the lines. `as const` keeps each `kind` a literal, so that
 * `cumulativeRewards[kind]` is checked against the summary's type. A further kind in the summary
 * appears only once it is listed here.
 */
const kinds = [
  { kind: 'perp', title: ETranslations.global_perp, color: '$brand11' },
  { kind: 'earn', title: ETranslations.global_earn, color: '$green7' },
  { kind: 'hardwareSales', title: ETranslations.referral_hardware_sales, color: '$iconCaution' },
] as const

type CumulativeRewardsProps = Pick<ReferralSummary, 'cumulativeRewards' | 'payout'>

/** What all invitations have brought since the first, and where it is paid to. */
export function CumulativeRewards({ cumulativeRewards, payout }: CumulativeRewardsProps) {
  const { formatMessage } = useIntl()
  // `useNavigateToRewardHistory` is a hook though it is called within the JSX. It has to run on
  // every render, so the button must not become conditional with the call inside it.
  return (
    <Card.Container flexGrow={1} $gtMd={{ p: '$5' }}>
      <XStack alignItems="center" justifyContent="space-between" flexWrap="wrap" gap="$2">
        <SectionHeader translationId={ETranslations.referral_earned_so_far} />
        <Button
          variant="tertiary"
          size="small"
          iconAfter="ChevronRightSmallOutline"
          mr="$-2"
          ml="auto"
          onPress={useNavigateToRewardHistory()}
        >
          {formatMessage({ id: ETranslations.referral_payouts })}
        </Button>
      </XStack>
      <Currency size="$heading3xl" testID="referral-total">
        {cumulativeRewards.total}
      </Currency>
      <YStack gap="$2" flexGrow={1}>
        {kinds.map(({ kind, title, color }) => (
          <CumulativeRewardsLineItem
            key={kind}
            bg={color}
            title={formatMessage({ id: title })}
            amount={cumulativeRewards[kind]}
          />
        ))}
      </YStack>
      <Card.Divider />
      <PayoutAddressRow payout={payout} />
    </Card.Container>
  )
}
