/*
 * Loads the member's level detail and shows the progress to the next level above the list of
 * levels. Both parts draw on the same result, so they agree on which level is current. The page is
 * left when the login ends.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferFriendsPage } from '../components'
import { useRedirectWhenNotLoggedIn } from '../hooks/useRedirectWhenNotLoggedIn'
import { LevelListSection } from './LevelListSection'
import { UpgradeProgress } from './UpgradeProgress'

export function ReferralLevelPageWrapper() {
  const { formatMessage } = useIntl()
  useRedirectWhenNotLoggedIn()
  const { result, isLoading, run } = usePromiseResult(
    () => backgroundApiProxy.serviceReferralCode.getLevelDetail(),
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  // A result takes precedence over isLoading, so a reload does not hide levels that are still
  // held. Without one, PageLoading gets run for another try.
  return (
    <ReferFriendsPage title={formatMessage({ id: ETranslations.referral_levels })}>
      {result ? (
        <YStack px="$5" py="$3" gap="$6">
          <UpgradeProgress {...result} />
          <LevelListSection levels={result.levels} />
        </YStack>
      ) : (
        <PageLoading isLoading={isLoading} onRetry={run} />
      )}
    </ReferFriendsPage>
  )
}
