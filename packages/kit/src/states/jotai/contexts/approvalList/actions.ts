/*
 * Holds the writes to the approval list's store: the rows, the maps that describe them, the
 * selection, the search and the state of loading. Each is a setter over an atom, and the hook at
 * the end hands them out for the store that the component is in. Rows and maps are set by separate
 * calls, so a load has to update each of them.
 */
import type { ContractApproval, SpenderContract } from '@shared/types/contractApproval'
import type { TokenDetail } from '@shared/types/serverToken'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import {
  approvalListAtom,
  approvalListStateAtom,
  contextAtomMethod,
  contractMapAtom,
  isBulkRevokeModeAtom,
  searchKeyAtom,
  selectedTokensAtom,
  tokenMapAtom,
  useApprovalListContextData,
} from './atoms'

const { merging, replacing } = createAtomUpdaters(contextAtomMethod)

class ContextJotaiActionsApprovalList extends ContextJotaiActionsBase {
  updateApprovalListState = merging(approvalListStateAtom)
  /**
   * Replaces all rows; the state of loading is not touched here.
   */
  updateApprovalList = contextAtomMethod((_get, set, { data }: { data: ContractApproval[] }) =>
    set(approvalListAtom(), { approvals: data }),
  )
  /**
   * Nothing of the earlier map survives, so a caller who adds tokens has to pass the known ones
   * too.
   */
  updateTokenMap = contextAtomMethod((_get, set, { data }: { data: Record<string, TokenDetail> }) =>
    set(tokenMapAtom(), { tokenMap: data }),
  )
  updateContractMap = contextAtomMethod((_get, set, { data }: { data: Record<string, SpenderContract> }) =>
    set(contractMapAtom(), { contractMap: data }),
  )
  /** With `merge` the others stay as they are. */
  updateSelectedTokens = contextAtomMethod(
    (
      _get,
      set,
      { selectedTokens, merge = false }: { selectedTokens: Record<string, boolean>; merge?: boolean },
    ) =>
      set(selectedTokensAtom(), (current) => ({
        selectedTokens: merge ? { ...current.selectedTokens, ...selectedTokens } : selectedTokens,
      })),
  )
  updateIsBulkRevokeMode = replacing(isBulkRevokeModeAtom)
  updateSearchKey = replacing(searchKeyAtom)
}

export const useApprovalListActions = createActionsHook({
  actions: new ContextJotaiActionsApprovalList(),
  useContextData: useApprovalListContextData,
})
