import type { ContractApproval, SpenderContract } from '@shared/types/contractApproval'
import type { TokenDetail } from '@shared/types/serverToken'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, withProvider, useContextData, contextAtom, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextApprovalList,
  withProvider as withApprovalListProvider,
  useContextData as useApprovalListContextData,
  contextAtomMethod,
}

type ApprovalListState = {
  isRefreshing: boolean
  /** Tells an empty list from one that was never loaded. */
  initialized: boolean
  /** Some rows couldn't be read. */
  isIncomplete: boolean
  /** The node of a network didn't answer. */
  isOld: boolean
  /** Networks of which nobody tells all. */
  untoldNetworkIds: string[]
}

export const { atom: approvalListStateAtom, use: useApprovalListStateAtom } = contextAtom<ApprovalListState>({
  isRefreshing: false,
  initialized: false,
  isIncomplete: false,
  isOld: false,
  untoldNetworkIds: [],
})

export const { atom: approvalListAtom, use: useApprovalListAtom } = contextAtom<{
  approvals: ContractApproval[]
}>({ approvals: [] })

/** By network id and token address, joined by "_". */
export const { atom: tokenMapAtom, use: useTokenMapAtom } = contextAtom<{
  tokenMap: Record<string, TokenDetail>
}>({ tokenMap: {} })

/** By network id and contract address, joined by "_". */
export const { atom: contractMapAtom, use: useContractMapAtom } = contextAtom<{
  contractMap: Record<string, SpenderContract>
}>({ contractMap: {} })

/** By account id, network id, contract address and token address, joined by "_". */
export const { atom: selectedTokensAtom, use: useSelectedTokensAtom } = contextAtom<{
  selectedTokens: Record<string, boolean>
}>({ selectedTokens: {} })

export const { atom: isBulkRevokeModeAtom, use: useIsBulkRevokeModeAtom } = contextAtom(false)
export const { atom: searchKeyAtom, use: useSearchKeyAtom } = contextAtom('')
export const { atom: searchNetworkAtom, use: useSearchNetworkAtom } = contextAtom({ networkId: '' })
