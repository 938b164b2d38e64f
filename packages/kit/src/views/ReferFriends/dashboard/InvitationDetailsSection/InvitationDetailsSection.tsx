/*
 * Switches between the reward cards and the table of invite codes, with the chosen tab held in
 * local state. The code list comes from the parent, so a change of tab neither loads it again nor
 * loses it. Its refetch serves both the button for new codes and, through the spread props, the
 * table.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralSummary } from '@shared/types/referral'
import { SimpleTabs } from '../../components/SimpleTabs'
import type { useInviteCodeList } from '../../hooks/useInviteCodeList'
import { SectionHeader } from '../SectionHeader'
import { EInvitationDetailsTab } from './EInvitationDetailsTab'
import { InviteCodeListTable } from './InviteCodeListTable/InviteCodeListTable'
import { NewCodeButton } from './NewCodeButton'
import { RewardCards } from './RewardCards'

type InvitationDetailsSectionProps = {
  summaryInfo: ReferralSummary
  codeList: ReturnType<typeof useInviteCodeList>
}

/** What friends' doings bring, and which code brought them. */
export function InvitationDetailsSection({ summaryInfo, codeList }: InvitationDetailsSectionProps) {
  const { formatMessage } = useIntl()
  const { REWARD, REFERRAL } = EInvitationDetailsTab
  const [tab, setTab] = useState(REWARD)
  // The button waits for codeListData; until then the table shows a spinner or a retry in its
  // place. The tab that isn't chosen is unmounted, so an order chosen in the table is gone after a
  // visit to the rewards.
  return (
    <YStack gap="$3">
      <SectionHeader translationId={ETranslations.referral_your_invitations} />
      <XStack alignItems="center" justifyContent="space-between" flexWrap="wrap" gap="$2">
        <SimpleTabs
          value={tab}
          onChange={setTab}
          tabs={[
            { value: REWARD, label: formatMessage({ id: ETranslations.earn_rewards }) },
            { value: REFERRAL, label: formatMessage({ id: ETranslations.referral_invite_codes }) },
          ]}
        />
        {tab === REFERRAL && codeList.codeListData && <NewCodeButton onCreated={codeList.refetch} />}
      </XStack>
      {tab === REWARD ? <RewardCards summaryInfo={summaryInfo} /> : <InviteCodeListTable {...codeList} />}
    </YStack>
  )
}
