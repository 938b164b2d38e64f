/*
 * Frames the two lists of one kind of reward: a card with the sum, a switcher, and the list that
 * is chosen. Callers do the reading and pass finished lists; the frame keeps which one is shown
 * and whether a pull to refresh is running. In place of a missing list it shows loading or a
 * failure with a retry.
 */
import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, RefreshControl, Stack, Tabs } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { ETranslations } from '@shared/locale/ETranslations'
import { ERecordsTabValue } from './ERecordsTabValue'
import { LoadingOverlay } from './LoadingOverlay'
import { RecordsTabSwitcher } from './RecordsTabSwitcher'
import { UndistributedRewardCard } from './UndistributedRewardCard'

type RecordsFrameProps = {
  /** Of what isn't paid out yet. */
  undistributed: string | undefined
  /** Both lists. One that isn't there yet, or couldn't be read, is missing. */
  lists: Record<ERecordsTabValue, ReactNode>
  /**
   * Matters just while the chosen list is missing; a list that is there stays visible during a
   * read.
   */
  isLoading: boolean
  refresh: (isQuiet: boolean) => Promise<void>
}

/** The rewards of one kind: what is still to be paid, and the records behind it. */
export function RecordsFrame({ undistributed, lists, isLoading, refresh }: RecordsFrameProps) {
  const { formatMessage } = useIntl()
  const [view, setView] = useState(ERecordsTabValue.available)
  const [isRefreshing, setIsRefreshing] = useState(false)
  const list = lists[view]
  // With neither list there is nothing to switch between. One is enough for the switcher, so a
  // failed list can't hide the other.
  const isMissing = !lists.available && !lists.total

  // Has its own flag, so that the pull spinner doesn't appear for the first load or a retry.
  const pullDown = async () => {
    setIsRefreshing(true)
    // Quiet without a list, because the failure then shows in its place. Refresh has to resolve
    // even after a failed read, since the spinner goes away after this line.
    await refresh(!list)
    setIsRefreshing(false)
  }
  const explain = () =>
    Dialog.show({
      title: formatMessage({ id: ETranslations.referral_earn_reward_details }),
      description: formatMessage({ id: ETranslations.referral_earn_reward_details_desc }),
      showFooter: false,
    })

  // The sum is compared with undefined, so a sum of "0" still gets its card.
  return (
    <Tabs.ScrollView
      flexGrow={1}
      contentContainerStyle={{ flexGrow: 1 }}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={() => void pullDown()} />}
    >
      {undistributed !== undefined && (
        <UndistributedRewardCard value={undistributed} showIcon onIconPress={explain} />
      )}
      {!isMissing && <RecordsTabSwitcher value={view} onChange={setView} />}
      <Stack flexGrow={1} minHeight="$40" pb="$5">
        {list || (isLoading ? <LoadingOverlay visible /> : <PageLoadFailure onRetry={() => refresh(true)} />)}
      </Stack>
    </Tabs.ScrollView>
  )
}
