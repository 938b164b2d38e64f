/*
 * Connects the approval list of one account to its loader, its details page and the suggestion to
 * revoke. Approvals and the token and contract maps live in the approval list context, from which
 * the hooks here read. Loading and suggesting both get the same flag, which tells whether this tab
 * is the focused one. The exported container builds its key from the account, indexed account and
 * network ids, so a change in one of them mounts a new list.
 */
import { useCallback } from 'react'
import { useFocusedTab, useTabNameContext } from '@components/index'
import { ApprovalListHeader } from '@kit/components/ApprovalListView/ApprovalListHeader'
import { ApprovalListView } from '@kit/components/ApprovalListView/ApprovalListView'
import { useApprovalLoader } from '@kit/components/ApprovalListView/useApprovalLoader'
import { useKnownApprovals } from '@kit/components/ApprovalListView/useKnownApprovals'
import { PullToRefresh } from '@kit/components/PullToRefresh/PullToRefresh'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useContractMapAtom, useTokenMapAtom } from '@kit/states/jotai/contexts/approvalList'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalApprovalManagementRoutes, EModalRoutes } from '@shared/routes'
import type { ContractApproval } from '@shared/types/contractApproval'
import { onHomePageRefresh } from '../onHomePageRefresh'
import { useRevokeSuggestion } from './useRevokeSuggestion'

/**
 * One element for all renders, so the list doesn't get a new refresh control each time.
 */
const refreshControl = <PullToRefresh onRefresh={onHomePageRefresh} />

function AccountApprovals({ account }: { account: HomeAccount }) {
  const { accountId, networkId, indexedAccountId } = account
  const navigation = useAppNavigation()
  // Compares the name of the focused tab with that of the tab around this component, so it turns
  // true and false as the user moves between tabs.
  const isEnabled = useFocusedTab() === useTabNameContext()
  const [{ tokenMap }] = useTokenMapAtom()
  const [{ contractMap }] = useContractMapAtom()
  useKnownApprovals({})
  // The loader reports a failure and gives the function to try again; the list below gets both.
  const { hasFailed, reload } = useApprovalLoader({ accountId, networkId, indexedAccountId, isEnabled })
  // The hook also opens the suggestion by itself when one is due. What is taken from it here is
  // the way to open it by hand, from the header.
  const { suggest } = useRevokeSuggestion({ account, isEnabled })

  // Changes when one of the maps does, so the details open with the names and tokens known at the
  // time of the press.
  const openDetails = useCallback(
    (approval: ContractApproval) =>
      navigation.pushModal(EModalRoutes.ApprovalManagementModal, {
        screen: EModalApprovalManagementRoutes.ApprovalDetails,
        params: { approval, tokenMap, contractMap },
      }),
    [navigation, tokenMap, contractMap],
  )
  return (
    <ApprovalListView
      isAllNetworks={networkHelpers.isAllNetwork({ networkId })}
      hasFailed={hasFailed}
      onRetry={reload}
      onPress={openDetails}
      refreshControl={refreshControl}
      header={<ApprovalListHeader accountId={accountId} networkId={networkId} onView={suggest} />}
    />
  )
}

/** What is chosen anew starts anew: nothing of another account can be left. */
export const ApprovalListContainer = ({ account }: { account: HomeAccount }) => (
  <AccountApprovals
    key={[account.accountId, account.indexedAccountId, account.networkId].join()}
    account={account}
  />
)
