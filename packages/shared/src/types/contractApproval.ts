export type TokenApproval = { tokenAddress: string }

/** All that one spender contract may move of one account on one network. */
export type ContractApproval = {
  accountId: string
  networkId: string
  owner: string
  contractAddress: string
  approvals: TokenApproval[]
  latestApprovalTime: number
  highestRiskLevel: number
  isRiskContract?: boolean
  isInactiveApproval?: boolean
}

export type SpenderContract = { label: string; logoURI?: string; icon?: string }
