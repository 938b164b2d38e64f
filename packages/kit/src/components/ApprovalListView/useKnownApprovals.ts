import { useLayoutEffect } from 'react'
import { useApprovalListActions } from '@kit/states/jotai/contexts/approvalList'
import type { LoadedApprovals } from '@shared/routes'
import type { SelectedTokens } from './approvalSelection'

/** Puts what the opener of a page has loaded into the page's own store, before anything is seen. */
export function useKnownApprovals({
  approvals = [],
  tokenMap = {},
  contractMap = {},
  selectedTokens,
}: Partial<LoadedApprovals> & {
  /** Missing where nothing can be selected. */
  selectedTokens?: SelectedTokens
}): void {
  const actions = useApprovalListActions()
  useLayoutEffect(() => {
    const { current } = actions
    current.updateTokenMap({ data: tokenMap })
    current.updateContractMap({ data: contractMap })
    current.updateApprovalList({ data: approvals })
    current.updateApprovalListState({ initialized: approvals.length > 0 })
    current.updateIsBulkRevokeMode(selectedTokens !== undefined)
    current.updateSelectedTokens({ selectedTokens: selectedTokens ?? {} })
    // oxlint-disable-next-line react/exhaustive-deps -- from then on the store is the page's
  }, [actions])
}
