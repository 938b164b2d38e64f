import { useCallback, useMemo, type ReactElement } from 'react'
import { useIntl } from 'react-intl'
import { ListView, SearchBar, XStack, YStack, type ListViewProps } from '@components/index'
import {
  useApprovalListAtom,
  useApprovalListStateAtom,
  useSearchKeyAtom,
  useSearchNetworkAtom,
} from '@kit/states/jotai/contexts/approvalList'
import { useUntoldText } from '@kit/hooks/useUntoldText'
import { ENABLE_SEARCH_MIN_LENGTH } from '@shared/constants/search'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ContractApproval } from '@shared/types/contractApproval'
import { NetworkSelectorTriggerApproval } from '../AccountSelector'
import { EmptyApproval, EmptyLoadFailure, EmptySearch } from '../Empty'
import { ListNote } from '../ListNote/ListNote'
import { OldListNotice } from '../RetryAlert/OldListNotice'
import { RetryAlert } from '../RetryAlert/RetryAlert'
import { TokenListSkeleton } from '../TokenListView/TokenListSkeleton'
import { UntilAnswered } from '../UntilAnswered/UntilAnswered'
import { ApprovalListViewContext } from './ApprovalListViewContext'
import { ApprovalRow } from './ApprovalRow'
import { useFoundApprovals } from './useFoundApprovals'

type ApprovalListViewProps = Pick<ListViewProps<ContractApproval>, 'refreshControl'> & {
  isAllNetworks: boolean
  selectDisabled?: boolean
  onPress: (approval: ContractApproval) => unknown
  /** Where the list comes from the network and couldn't be loaded. */
  hasFailed?: boolean
  onRetry?: () => unknown
  /** Stands above the search. */
  header?: ReactElement
}

const keyOf = ({ networkId, accountId, contractAddress }: ContractApproval) =>
  [networkId, accountId, contractAddress].join('_')

function ListFilters({ approvals }: { approvals: ContractApproval[] }) {
  const { formatMessage } = useIntl()
  const [searchKey, setSearchKey] = useSearchKeyAtom()
  const [{ networkId }, setSearchNetwork] = useSearchNetworkAtom()
  const networkIds = [...new Set(approvals.map((approval) => approval.networkId))]
  const hasSearch = approvals.length >= ENABLE_SEARCH_MIN_LENGTH
  if (!hasSearch && networkIds.length < 2) return null
  return (
    <XStack px="$5" py="$2" gap="$3" alignItems="center" justifyContent="flex-end">
      {hasSearch && (
        <SearchBar
          containerProps={{ flex: 1 }}
          placeholder={formatMessage({ id: ETranslations.wallet_approval_search })}
          value={searchKey}
          onChange={setSearchKey}
        />
      )}
      {networkIds.length > 1 && (
        <NetworkSelectorTriggerApproval
          networkIds={networkIds}
          value={networkId}
          onChange={(chosenId) => setSearchNetwork({ networkId: chosenId })}
        />
      )}
    </XStack>
  )
}

/** The contracts of the surrounding store that may move an account's tokens. */
export function ApprovalListView(props: ApprovalListViewProps) {
  const { isAllNetworks, selectDisabled = false, hasFailed, onRetry, onPress, header, refreshControl } = props
  const [{ approvals }] = useApprovalListAtom()
  const { formatMessage } = useIntl()
  const [{ initialized, isIncomplete, isOld, untoldNetworkIds }] = useApprovalListStateAtom()
  const untold = useUntoldText({
    textId: ETranslations.wallet_approvals_remembered,
    networkIds: untoldNetworkIds,
  })
  const listed = [
    untold,
    formatMessage({ id: ETranslations.wallet_description_no_approvals }),
    isAllNetworks && formatMessage({ id: ETranslations.wallet_approvals_hidden_networks }),
  ]
    .filter(Boolean)
    .join(' ')
  const found = useFoundApprovals()
  const context = useMemo(
    () => ({ isAllNetworks, selectDisabled, hideRiskBadge: false }),
    [isAllNetworks, selectDisabled],
  )
  const renderRow = useCallback(
    ({ item }: { item: ContractApproval }) => <ApprovalRow approval={item} onPress={onPress} />,
    [onPress],
  )
  const renderEmpty = () => {
    if (approvals.length > 0) return <EmptySearch />
    if (hasFailed && onRetry) return <EmptyLoadFailure onRetry={onRetry} />
    if (initialized) return <EmptyApproval isUntold={Boolean(untold)} listed={listed} />
    return onRetry ? (
      <UntilAnswered onRetry={onRetry}>
        <TokenListSkeleton />
      </UntilAnswered>
    ) : (
      <TokenListSkeleton />
    )
  }
  return (
    <ApprovalListViewContext value={context}>
      <ListView
        flex={1}
        data={found}
        keyExtractor={keyOf}
        renderItem={renderRow}
        estimatedItemSize={60}
        refreshControl={refreshControl}
        keyboardShouldPersistTaps="handled"
        ListNoticeComponent={
          <>
            {(hasFailed ? approvals.length > 0 : isOld) && onRetry && <OldListNotice onRetry={onRetry} />}
            {isIncomplete && onRetry && (
              <RetryAlert
                mx="$5"
                my="$2"
                title={formatMessage({ id: ETranslations.wallet_approval_list_incomplete })}
                onRetry={onRetry}
              />
            )}
          </>
        }
        ListHeaderComponent={
          <YStack>
            {header}
            <ListFilters approvals={approvals} />
          </YStack>
        }
        ListEmptyComponent={renderEmpty()}
        ListFooterComponent={
          // Whoever let somebody take an NFT would look for them here.
          found.length > 0 ? <ListNote>{listed}</ListNote> : undefined
        }
        contentContainerStyle={{ paddingVertical: 8 }}
      />
    </ApprovalListViewContext>
  )
}
