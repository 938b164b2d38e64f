import type { CheckedState } from '@components/index'
import type { ContractApproval } from '@shared/types/contractApproval'
import { buildSelectedTokenKey } from './approvalKeys'

/** By the key of a token. */
export type SelectedTokens = Record<string, boolean>

const listKeys = (approvals: ContractApproval[]): string[] =>
  approvals.flatMap((contract) =>
    contract.approvals.map(({ tokenAddress }) => buildSelectedTokenKey({ ...contract, tokenAddress })),
  )

/** Every token of the contracts, selected or not. */
export const buildToggleSelectAllTokensMap = ({
  approvals,
  toggle,
}: {
  approvals: ContractApproval[]
  toggle: boolean
}): SelectedTokens => Object.fromEntries(listKeys(approvals).map((key) => [key, toggle]))

export function checkIsSelectAllTokens({
  approvals,
  selectedTokens,
}: {
  approvals: ContractApproval[]
  selectedTokens: SelectedTokens
}): { isSelectAllTokens: CheckedState; totalCount: number; selectedCount: number } {
  const keys = listKeys(approvals)
  const selectedCount = keys.filter((key) => selectedTokens[key]).length
  const isSelectAllTokens = selectedCount === keys.length || (selectedCount > 0 && 'indeterminate')
  return { isSelectAllTokens, totalCount: keys.length, selectedCount }
}
