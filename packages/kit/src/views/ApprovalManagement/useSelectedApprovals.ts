/*
 * Joins the approval list store with navigation, so that views can show a selection, change it,
 * open an approval and start revoking. The store holds the selection, and only the building flag
 * is local state. Revoking checks the account, prepares the transactions and then opens the bulk
 * revoke page with them. Callers have to render below the approval list provider.
 */
import { useState } from 'react'
import {
  buildToggleSelectAllTokensMap,
  checkIsSelectAllTokens,
} from '@kit/components/ApprovalListView/approvalSelection'
import { useFoundApprovals } from '@kit/components/ApprovalListView/useFoundApprovals'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useApprovalListActions,
  useApprovalListAtom,
  useContractMapAtom,
  useIsBulkRevokeModeAtom,
  useSelectedTokensAtom,
  useTokenMapAtom,
} from '@kit/states/jotai/contexts/approvalList'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EModalApprovalManagementRoutes, type ModalApprovalManagementParamList } from '@shared/routes'
import type { ContractApproval } from '@shared/types/contractApproval'
import { checkMayRevoke } from './checkMayRevoke'
import { prepareRevocations } from './prepareRevocations'

const { ApprovalDetails, BulkRevoke } = EModalApprovalManagementRoutes

/** What is selected of the surrounding store's approvals, and the way to revoke it. */
export function useSelectedApprovals({ accountId }: { accountId: string }) {
  const navigation = useAppNavigation<ModalApprovalManagementParamList>()
  const { current: actions } = useApprovalListActions()
  const [{ approvals }] = useApprovalListAtom()
  const [{ tokenMap }] = useTokenMapAtom()
  const [{ contractMap }] = useContractMapAtom()
  const [{ selectedTokens }] = useSelectedTokensAtom()
  const [isBulkRevokeMode] = useIsBulkRevokeModeAtom()
  // The approvals that match the user's search. Select all works on these, while the count and the
  // revocation work on the whole list.
  const found = useFoundApprovals()
  const [isBuildingRevokeTxs, setIsBuilding] = useState(false)

  const revoke = async () => {
    // Checked before the flag is set, so a watched account never shows the building state.
    if (!checkMayRevoke({ accountId })) return
    setIsBuilding(true)
    await tryWithToast(async () => {
      // A selected token is revoked even while the search hides it. If preparing fails, the push
      // isn't reached and the user stays on the page.
      const unsignedTxs = await prepareRevocations({ approvals, tokenMap, selectedTokens })
      navigation.push(BulkRevoke, { unsignedTxs, tokenMap, contractMap })
    })
    // Runs after tryWithToast has settled, so the flag covers the whole preparation.
    setIsBuilding(false)
  }
  return {
    /** Of what the user looks for. */
    isSelectAll:
      found.length > 0 && checkIsSelectAllTokens({ approvals: found, selectedTokens }).isSelectAllTokens,
    // The map covers the found approvals alone, hence the merge: with 3 of 10 approvals found,
    // toggling concerns the tokens of these 3 and leaves the choice for the other 7 in place.
    setIsSelectAll: (toggle: boolean) =>
      actions.updateSelectedTokens({
        selectedTokens: buildToggleSelectAllTokensMap({ approvals: found, toggle }),
        merge: true,
      }),
    selectedCount: checkIsSelectAllTokens({ approvals, selectedTokens }).selectedCount,
    isBuildingRevokeTxs,
    revoke,
    /** While approvals are selected, some of its tokens can be selected there. */
    openDetails: (approval: ContractApproval) =>
      navigation.push(ApprovalDetails, {
        approval,
        tokenMap,
        contractMap,
        selection: isBulkRevokeMode
          ? {
              selectedTokens,
              // The details page has a provider of its own, so its choice comes back to this store
              // through the callback.
              onSelect: (chosen) => actions.updateSelectedTokens({ selectedTokens: chosen, merge: true }),
            }
          : undefined,
      }),
  }
}
