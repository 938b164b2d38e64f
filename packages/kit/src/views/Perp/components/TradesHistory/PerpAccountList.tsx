/*
 * Shows the ledger updates of the active account, which arrive through an atom and aren't fetched
 * here. Until the subscription stands, a loading page takes the list's place, and it offers a
 * retry when the wait grows too long. After that an empty list means that there really are no
 * entries to show.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsActiveAccountAtom } from '@background/states/atoms'
import { ListView } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useIsLate } from '@kit/hooks/useIsLate'
import { usePerpsLedgerUpdatesAtom, type PerpsLedgerUpdate } from '@kit/states/jotai/contexts/perps'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EmptyHistoryList } from './EmptyHistoryList'
import type { HistoryListProps } from './HistoryListProps'
import { LedgerRow } from './LedgerRow'

const LONGEST_WAIT_MS = getTimeDurationMs({ seconds: 10 })

/**
 * The hash alone isn't relied on to be unique: entries that share one stay apart by their time.
 */
const keyOf = ({ hash, time }: PerpsLedgerUpdate) => `${hash} ${time}`

/** Money that came into the active account or left it. */
export function PerpAccountList({ isMobile, useTabsList }: HistoryListProps) {
  const [{ updates, isSubscribed }] = usePerpsLedgerUpdatesAtom()
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const renderItem = useCallback(
    ({ item }: { item: PerpsLedgerUpdate }) => (
      <LedgerRow update={item} userAddress={accountAddress ?? undefined} isMobile={isMobile} />
    ),
    [accountAddress, isMobile],
  )
  // Without an account (null) no subscription is waited for, and the list is shown at once. An
  // address that is still undefined goes on waiting.
  const isLoaded = isSubscribed || accountAddress === null
  // Stands above the early return, since hooks have to run in the same order on each render.
  const isLate = useIsLate(!isLoaded, LONGEST_WAIT_MS)
  if (!isLoaded) {
    // Asks for all perps data again. The loading page goes away when isSubscribed turns true, not
    // when this call ends.
    const retry = () => backgroundApiProxy.serviceHyperliquidSubscription.refreshAllPerpsData()
    return <PageLoading isLoading={!isLate} onRetry={retry} />
  }
  return (
    <ListView
      data={updates}
      keyExtractor={keyOf}
      renderItem={renderItem}
      scrollEnabled={!useTabsList}
      ListEmptyComponent={
        <EmptyHistoryList
          titleId={ETranslations.perp_account_empty}
          textId={ETranslations.perp_account_empty_desc}
        />
      }
    />
  )
}
