import type { TokenDetail } from './serverToken'
import type { ShownText } from '@shared/types/shownValues'

export type TokenApproval = {
  tokenAddress: string
  /** What may still be moved: a whole number of the token's smallest unit. */
  allowance: ShownText
  isInfiniteAmount: boolean
}

/** All that one spender contract may move of one account on one network, as the wallet server tells it. */
export type ServerContractApproval = {
  networkId: string
  contractAddress: string
  approvals: TokenApproval[]
  /** Milliseconds. */
  latestApprovalTime: number
  highestRiskLevel: number
}

/** The same with the account that it is about. */
export type ContractApproval = ServerContractApproval & {
  accountId: string
  /** The account's address. */
  owner: string
  isRiskContract?: boolean
  /** Only told of contracts without a risk. */
  isInactiveApproval?: boolean
}

export type SpenderContract = { label: ShownText; logoURI?: string; icon?: ShownText }

/** What approvals are about, by network id and address joined by "_". */
export type ApprovalMaps = {
  tokenMap: Record<string, TokenDetail>
  contractMap: Record<string, SpenderContract>
}
