/*
 * Shows an account's staking history with a provider, together with transactions that are still
 * pending. Finished entries and pending ones come from two hooks, tied together by a refresh: the
 * pending side can have the history loaded again. Further entries are loaded when the end of the
 * list is reached.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { HistorySkeleton } from '../components/StakingSkeleton/HistorySkeleton'
import { HistoryContent } from '../history/HistoryContent'
import { useStakeHistory } from '../history/useStakeHistory'
import { useStakingPendingTxs } from '../hooks/useStakingPendingTxs'

/** What an account has paid to a provider, and got from it. */
export default function HistoryList() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.HistoryList>()
  const { accountId, networkId, symbol, provider, vault, stakeTag = '', filterType } = params
  // The route calls it vault, the history's request protocolVault.
  const product = { accountId, networkId, symbol, provider, protocolVault: vault }
  const { first, entries, alerts, loadMore } = useStakeHistory({ ...product, type: filterType })
  // Reloads the history from its start, so that a transaction leaving the pending ones can turn up
  // among the entries.
  const { pendingTxs } = useStakingPendingTxs({
    accountId,
    networkId,
    stakeTag,
    onRefresh: first.run,
  })
  // Loading and failure follow the first request alone. Loading more doesn't replace the list with
  // a skeleton.
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_history })} />
      <Page.Body>
        <PageFrame
          LoadingSkeleton={HistorySkeleton}
          loading={isLoadingState(first)}
          error={isErrorState(first)}
          onRefresh={first.run}
        >
          <HistoryContent {...{ accountId, entries, pendingTxs, alerts }} onEndReached={loadMore} />
        </PageFrame>
      </Page.Body>
    </Page>
  )
}
