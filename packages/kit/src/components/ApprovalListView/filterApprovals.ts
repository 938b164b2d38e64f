import { SEARCH_KEY_MIN_LENGTH } from '@shared/constants/search'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ApprovalMaps, ContractApproval } from '@shared/types/contractApproval'
import { buildContractMapKey, buildTokenMapKey } from './approvalKeys'

/** By contract or token, each by its name or address, and by network. */
export function filterApprovals({
  approvals,
  tokenMap,
  contractMap,
  searchKey,
  networkId: wantedId,
}: ApprovalMaps & {
  approvals: ContractApproval[]
  searchKey: string
  /** Empty for all. */
  networkId: string
}): ContractApproval[] {
  const key = searchKey.trim().toLowerCase()
  const isAnywhere = !wantedId || networkHelpers.isAllNetwork({ networkId: wantedId })
  return approvals.filter((approval) => {
    const { networkId, contractAddress } = approval
    if (!isAnywhere && networkId !== wantedId) return false
    if (key.length < SEARCH_KEY_MIN_LENGTH) return true
    const tokens = approval.approvals.flatMap(({ tokenAddress }) => {
      const { info } = tokenMap[buildTokenMapKey({ networkId, tokenAddress })] ?? {}
      return [tokenAddress, info?.symbol, info?.name]
    })
    const texts = [contractAddress, contractMap[buildContractMapKey(approval)]?.label, ...tokens]
    return texts.some((text) => text?.toLowerCase().includes(key))
  })
}
