import type { ContractApproval, SpenderContract } from '@shared/types/contractApproval'
import type { TokenDetail } from '@shared/types/serverToken'
import type { TxConfirmParams } from './EModalSignatureConfirmRoutes'

export enum EModalApprovalManagementRoutes {
  ApprovalDetails = 'ApprovalDetails',
  RevokeSuggestion = 'RevokeSuggestion',
  ApprovalList = 'ApprovalList',
  BulkRevoke = 'BulkRevoke',
  TxConfirm = 'TxConfirm',
}

/** Approvals that the opener has loaded, with what is known of their tokens and spenders. */
export type LoadedApprovals = {
  approvals: ContractApproval[]
  tokenMap: Record<string, TokenDetail>
  contractMap: Record<string, SpenderContract>
}

export type ApprovalAccount = {
  walletId: string
  accountId: string
  networkId: string
  indexedAccountId?: string
}

export type ModalApprovalManagementParamList = {
  [EModalApprovalManagementRoutes.ApprovalDetails]: ApprovalAccount & {
    approval: ContractApproval
  } & Omit<LoadedApprovals, 'approvals'>
  [EModalApprovalManagementRoutes.RevokeSuggestion]: ApprovalAccount &
    LoadedApprovals & { autoShow?: boolean }
  [EModalApprovalManagementRoutes.ApprovalList]: ApprovalAccount &
    Partial<LoadedApprovals> & { isBulkRevokeMode?: boolean }
  [EModalApprovalManagementRoutes.BulkRevoke]: Omit<TxConfirmParams, 'accountId' | 'networkId'> &
    Omit<LoadedApprovals, 'approvals'>
  [EModalApprovalManagementRoutes.TxConfirm]: TxConfirmParams
}
