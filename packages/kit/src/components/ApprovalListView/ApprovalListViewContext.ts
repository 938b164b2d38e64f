import { createContext, use } from 'react'

type ApprovalListViewContextValue = {
  /** The list spans all networks. */
  isAllNetworks: boolean
  hideRiskBadge: boolean
  /** Nothing can be selected here, also while others are. */
  selectDisabled: boolean
}

/** What the rows of a list have in common. */
export const ApprovalListViewContext = createContext<ApprovalListViewContextValue>({
  isAllNetworks: false,
  hideRiskBadge: false,
  selectDisabled: false,
})

export const useApprovalListViewContext = (): ApprovalListViewContextValue => use(ApprovalListViewContext)
