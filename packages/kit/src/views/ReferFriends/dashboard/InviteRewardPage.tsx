/*
 * Puts together the page of referral rewards. Its hooks load the summary, the level details and
 * the code list side by side, and the results go down as props. Without a summary the page shows
 * its loading view, otherwise the content, with a notice above it when the summary is outdated.
 * Notice and loading view retry through the same fetchSummaryInfo.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferFriendsPage } from '../components'
import { useInviteCodeList } from '../hooks/useInviteCodeList'
import { useRedirectWhenNotLoggedIn } from '../hooks/useRedirectWhenNotLoggedIn'
import { useCurrentLevelCard } from './CurrentLevelCard/useCurrentLevelCard'
import { InviteRewardContent } from './InviteRewardContent'
import { OutdatedNotice } from './OutdatedNotice'
import { RulesButton } from './RulesButton'
import { useInviteSummary } from './useInviteSummary'

/** What a member's invitations have brought. All that it shows is asked for at once. */
export function InviteRewardPage() {
  useRedirectWhenNotLoggedIn()
  const { summaryInfo, loadedAt, isOutdated, isLoading, fetchSummaryInfo } = useInviteSummary()
  // Spreading an undefined summary gives an empty object, so the level details can be asked for
  // before the summary has come.
  const level = useCurrentLevelCard({ ...summaryInfo })
  const codeList = useInviteCodeList()
  // The loading view gets isLoading as it is, while the notice takes a plain boolean, for which
  // undefined counts as not loading.
  return (
    <ReferFriendsPage
      isFirst
      fullPage
      title={useIntl().formatMessage({ id: ETranslations.perps_trade_reward })}
      headerRight={<RulesButton />}
    >
      {isOutdated && loadedAt !== undefined && (
        // Whoever has scrolled down has to see it, too.
        <YStack position="sticky" top="calc(var(--covered-top, 0px))" zIndex={2} px="$5" pb="$4" bg="$bgApp">
          <OutdatedNotice loadedAt={loadedAt} isLoading={isLoading === true} onRetry={fetchSummaryInfo} />
        </YStack>
      )}
      {summaryInfo ? (
        <InviteRewardContent summaryInfo={summaryInfo} level={level} codeList={codeList} />
      ) : (
        <PageLoading isLoading={isLoading} onRetry={fetchSummaryInfo} />
      )}
    </ReferFriendsPage>
  )
}
