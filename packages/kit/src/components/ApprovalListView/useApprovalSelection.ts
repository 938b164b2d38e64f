/*
 * Reads the bulk revoke mode and the selected tokens from the approval list store and reduces them
 * to the selection state of one approval. The result is held back outside that mode, and where the
 * surrounding view disables selecting.
 */
import { useMemo } from 'react'
import { useIsBulkRevokeModeAtom, useSelectedTokensAtom } from '@kit/states/jotai/contexts/approvalList'
import type { ContractApproval } from '@shared/types/contractApproval'
import { useApprovalListViewContext } from './ApprovalListViewContext'
import { checkIsSelectAllTokens } from './approvalSelection'

/** How much of a contract is selected. Nothing where nothing can be. */
export function useApprovalSelection(approval: ContractApproval) {
  const { selectDisabled } = useApprovalListViewContext()
  const [isBulkRevokeMode] = useIsBulkRevokeModeAtom()
  const [{ selectedTokens }] = useSelectedTokensAtom()
  const selection = useMemo(
    () => checkIsSelectAllTokens({ approvals: [approval], selectedTokens }),
    [approval, selectedTokens],
  )
  // The memo runs in either case, as hooks can't be called conditionally; only its result is
  // dropped.
  return isBulkRevokeMode && !selectDisabled ? selection : undefined
}
