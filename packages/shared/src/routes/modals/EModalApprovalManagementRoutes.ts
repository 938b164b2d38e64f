import type { ApprovalMaps, ContractApproval } from '@shared/types/contractApproval'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TxConfirmParams } from './EModalSignatureConfirmRoutes'

export enum EModalApprovalManagementRoutes {
  ApprovalDetails = 'ApprovalDetails',
  RevokeSuggestion = 'RevokeSuggestion',
  ApprovalList = 'ApprovalList',
  BulkRevoke = 'BulkRevoke',
  TxConfirm = 'TxConfirm',
}

/** Approvals that the opener has loaded, with what is known of their tokens and spenders. */
export type LoadedApprovals = ApprovalMaps & { approvals: ContractApproval[] }

type ApprovalAccount = {
  walletId: string
  accountId: string
  networkId: string
  indexedAccountId?: string
}

export type ModalApprovalManagementParamList = {
  [EModalApprovalManagementRoutes.ApprovalDetails]: ApprovalMaps & {
    approval: ContractApproval
    /** Has the user choose among the tokens. Without it, the page offers to revoke each. */
    selection?: {
      selectedTokens: Record<string, boolean>
      onSelect: (selectedTokens: Record<string, boolean>) => void
    }
  }
  [EModalApprovalManagementRoutes.RevokeSuggestion]: ApprovalAccount &
    LoadedApprovals & { autoShow?: boolean }
  [EModalApprovalManagementRoutes.ApprovalList]: ApprovalAccount &
    Partial<LoadedApprovals> & { isBulkRevokeMode?: boolean }
  [EModalApprovalManagementRoutes.BulkRevoke]: ApprovalMaps & {
    /** One for each token of a contract. Nonce and fee are still missing. */
    unsignedTxs: UnsignedTx[]
  }
  [EModalApprovalManagementRoutes.TxConfirm]: TxConfirmParams
}
