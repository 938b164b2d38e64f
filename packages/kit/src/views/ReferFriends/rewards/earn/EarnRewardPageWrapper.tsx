/*
 * Builds the rewards page: a tab for earn and one for perps, with a filter and an export button in
 * the header. The filter state is shared by both tabs and the export, so they concern the same
 * time range and invite code. The chosen tab is reported back by RewardTypeTabs and decides what
 * is exported.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { EExportSubject, EExportTab } from '@shared/enums/exportInvites'
import { ETranslations } from '@shared/locale/ETranslations'
import { ExportButton, FilterButton, ReferFriendsPage } from '../../components'
import { useRedirectWhenNotLoggedIn } from '../../hooks/useRedirectWhenNotLoggedIn'
import { useRewardFilter } from '../../hooks/useRewardFilter'
import { EarnRewardsTab, PerpsRecordsTab, RewardTypeTabs } from '.'

/**
 * The export needs a subject besides the tab; a new tab needs an entry here too.
 */
const subjects = { [EExportTab.Earn]: EExportSubject.Onchain, [EExportTab.Perp]: EExportSubject.Perp }

type EarnRewardPageWrapperProps = { title?: string; initialTab?: EExportTab }

/**
 * An empty title falls back to the translated one as well, not just a missing one.
 */
export function EarnRewardPageWrapper({ title, initialTab = EExportTab.Earn }: EarnRewardPageWrapperProps) {
  const { formatMessage } = useIntl()
  const filter = useRewardFilter()
  // Follows the tab bar but doesn't steer it: setting it from elsewhere would change the export
  // and leave the shown tab as it is.
  const [tab, setTab] = useState(initialTab)
  useRedirectWhenNotLoggedIn()
  const { filterState } = filter
  // Nothing of another filter may be taken for this one's.
  const key = `${filterState.timeRange} ${filterState.inviteCode}`
  return (
    <ReferFriendsPage
      title={title || formatMessage({ id: ETranslations.earn_rewards })}
      scrollEnabled={false}
      headerRight={
        <>
          <FilterButton {...filter} />
          <ExportButton subject={subjects[tab]} tab={tab} {...filterState} />
        </>
      }
    >
      <RewardTypeTabs
        earnLabel={formatMessage({ id: ETranslations.global_earn })}
        perpsLabel={formatMessage({ id: ETranslations.global_perp })}
        earnContent={<EarnRewardsTab key={key} {...filterState} />}
        perpsContent={<PerpsRecordsTab key={key} {...filterState} />}
        initialTab={initialTab}
        onTabChange={setTab}
      />
    </ReferFriendsPage>
  )
}
