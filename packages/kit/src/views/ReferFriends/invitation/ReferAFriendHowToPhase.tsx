/*
 * Lays out the second part of the introduction: the picture for step 2, two benefits with icons, a
 * note below them and the caller's buttons. Like the first part it keeps no state and needs no
 * loaded data, since its words come from the translations.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferralBenefitsList } from '../components'
import { InviteCodeStepImage } from './InviteCodeStepImage'

/** What both sides have of it. */
export function ReferAFriendHowToPhase({ actions }: { actions: ReactNode }) {
  const { formatMessage } = useIntl()
  // The actions come last in the column, under the note. The caller may pass false, which React
  // renders as nothing.
  return (
    <YStack pb="$5">
      <InviteCodeStepImage step={2} />
      <YStack px="$5" gap="$5" width="100%" maxWidth={480} alignSelf="center">
        <ReferralBenefitsList
          title={formatMessage({ id: ETranslations.referral_intro_p2_title })}
          subtitle={formatMessage({ id: ETranslations.referral_intro_p2_desc })}
          benefits={[
            {
              icon: 'DollarOutline',
              text: formatMessage({ id: ETranslations.referral_intro_p2_desc_bullet1 }),
            },
            {
              icon: 'GiftOutline',
              text: formatMessage({ id: ETranslations.referral_intro_p2_desc_bullet2 }),
            },
          ]}
          bottomNote={formatMessage({ id: ETranslations.referral_intro_p2_note })}
        />
        {actions}
      </YStack>
    </YStack>
  )
}
