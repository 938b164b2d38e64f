/*
 * Draws an account's staking history as a list in sections: payments that are still pending on
 * top, then the given entries grouped by day. Both kinds are brought into the same row shape, so
 * one renderer and one press handler serve them, and the presence of `pendingTx` tells them apart.
 * A pending payment is dropped as soon as an entry carries its hash, so it doesn't show twice.
 * Pressing a row opens the details of its transaction in a modal.
 */
import { useIntl } from 'react-intl'
import { SectionHeader, SectionList, Stack } from '@components/index'
import { EmptyHistory } from '@kit/components/Empty'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { formatRelativeDate } from '@shared/helpers/formatRelativeDate'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes } from '@shared/routes'
import { EModalAssetDetailRoutes } from '@shared/routes/modals/EModalAssetDetailRoutes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { EarnHistoryEntry } from '@shared/types/earn'
import type { EarnAlertRecord } from '@shared/types/earnText'
import { EarnAlert } from '../components/EarnAlert'
import { HistoryItem } from './HistoryItem'

/**
 * `pendingTx` is set only on rows made from local payments. It decides both the row's caption and
 * what the details page is given.
 */
type Row = { entry: EarnHistoryEntry; pendingTx?: AccountHistoryTx }

function describePending(pendingTx: AccountHistoryTx): Row {
  const { decodedTx, stakingInfo } = pendingTx
  const { label = '', send, receive } = stakingInfo ?? {}
  // What is sent wins where both are there: a payment that sends 1 of one token and receives 2 of
  // another is shown as the 1 sent. With neither, amount and token stay undefined and the row
  // shows no figure.
  const moved = send ?? receive
  const entry: EarnHistoryEntry = {
    txHash: decodedTx.txid,
    type: label,
    amount: moved?.amount,
    token: moved && { info: moved.token },
    direction: send ? 'send' : 'receive',
    timestamp: decodedTx.createdAt ?? Date.now(),
    networkId: decodedTx.networkId,
  }
  return { entry, pendingTx }
}

function groupByDay(entries: readonly EarnHistoryEntry[]) {
  // A Map keeps its keys in the order they were first set, so the days follow the order of the
  // entries, and nothing is sorted here. An entry whose day has come up before joins that section,
  // even if other days lie between.
  const days = new Map<string, Row[]>()
  for (const entry of entries) {
    const day = formatRelativeDate(entry.timestamp)
    days.set(day, [...(days.get(day) ?? []), { entry }])
  }
  return [...days].map(([title, data]) => ({ title, data }))
}

type HistoryContentProps = {
  accountId: string
  entries: readonly EarnHistoryEntry[]
  /** Sent from here, and not in a block yet. */
  pendingTxs: readonly AccountHistoryTx[]
  alerts?: EarnAlertRecord[]
  onEndReached: () => void
}

export function HistoryContent({
  accountId,
  entries,
  pendingTxs,
  alerts = [],
  onEndReached,
}: HistoryContentProps) {
  const { formatMessage } = useIntl()
  const { pushModal } = useAppNavigation()
  // Hashes are compared as they are written, so both sources have to write them alike for a
  // payment to leave the pending section.
  const known = new Set(entries.map(({ txHash }) => txHash))
  const pending = pendingTxs.filter(({ decodedTx }) => !known.has(decodedTx.txid)).map(describePending)
  const pendingSection = { title: formatMessage({ id: ETranslations.global_pending }), data: pending }
  // A pending row hands over its whole transaction, the others just their hash.
  const open = ({ entry: { networkId, txHash }, pendingTx }: Row) =>
    pushModal(EModalRoutes.MainModal, {
      screen: EModalAssetDetailRoutes.HistoryDetails,
      params: pendingTx
        ? { accountId, networkId, historyTx: pendingTx }
        : { accountId, networkId, transactionHash: txHash },
    })
  // The pending section is left out when it has no rows, so that its title never stands over
  // nothing.
  return (
    <SectionList
      sections={[...(pending.length > 0 ? [pendingSection] : []), ...groupByDay(entries)]}
      keyExtractor={({ entry }) => entry.txHash}
      renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
      renderItem={({ item }) => (
        <HistoryItem item={item.entry} isPending={item.pendingTx !== undefined} onPress={() => open(item)} />
      )}
      ListHeaderComponent={
        alerts.length > 0 ? (
          <Stack px="$5" pb="$3">
            <EarnAlert alerts={alerts} />
          </Stack>
        ) : undefined
      }
      ListEmptyComponent={<EmptyHistory />}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.3}
    />
  )
}
