/*
 * Lays out the first part of the introduction: the picture for step 1, a title with a subtitle,
 * the commission rates and whatever buttons the caller hands in. It keeps no state, so the caller
 * decides when it is shown.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralPostConfig } from '@shared/types/referral'
import { ReferralBenefitsList } from '../components'
import { listCommissionRates } from '../components/listCommissionRates'
import { RateTable } from '../components/RateTable'
import { InviteCodeStepImage } from './InviteCodeStepImage'

type ReferAFriendFirstPhaseProps = { postConfig?: ReferralPostConfig; actions: ReactNode }

/** How it goes, and what it brings. */
export function ReferAFriendFirstPhase({ postConfig, actions }: ReferAFriendFirstPhaseProps) {
  const { formatMessage } = useIntl()
  // The benefits list is empty here because it serves for its headings alone. Without postConfig
  // the rate table is left out, and the rest shows at once.
  return (
    <YStack pb="$5">
      <InviteCodeStepImage step={1} />
      <YStack px="$5" gap="$5" width="100%" maxWidth={480} alignSelf="center">
        <ReferralBenefitsList
          title={formatMessage({ id: ETranslations.referral_intro_p1_title })}
          subtitle={formatMessage({ id: ETranslations.referral_intro_p1_desc })}
          benefits={[]}
        />
        {postConfig && <RateTable commissionRates={listCommissionRates(postConfig.commissionRates)} />}
        {actions}
      </YStack>
    </YStack>
  )
}
