// Values that the wallet server's replies carry.

export { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
export { EChannel, EMessageType, EOperation } from '@shared/enums/marketStream'
export {
  EApproveType,
  EAvailableAssetsTypeEnum,
  ECheckAmountActionType,
  EClaimType,
  EStakingActionType,
} from '@shared/enums/earn'
export { EEarnProviderEnum } from '@shared/enums/earnProvider'
export { ENetworkStatus } from '@shared/enums/networkStatus'
export { ENFTType } from '@shared/enums/nftType'
export {
  EAppSocketEventNames,
  ENotificationPushMessageAckAction,
  ENotificationPushMessageMode,
  ENotificationPushSyncMethod,
  ENotificationPushTopicTypes,
} from '@shared/enums/notification'
export {
  EProtocolOfExchange,
  ESwapLimitOrderStatus,
  ESwapQuoteKind,
  ESwapTxHistoryStatus,
} from '@shared/enums/swap'
export { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'

export enum EOnChainHistoryTxStatus {
  Failed = '0',
  Success = '1',
  Pending = '2',
}

/** The kinds of history items with a meaning of their own; the `type` of others is free text. */
export enum EOnChainHistoryTxType {
  Send = 'Send',
  Receive = 'Receive',
  Approve = 'Approve',
}

export enum EOnChainHistoryTransferType {
  Transfer = 0,
  Approve = 1,
}

/** Whether one address has sent to another before. */
export enum EServerInteractedStatus {
  FALSE = '0',
  TRUE = '1',
  UNKNOWN = '2',
}

export enum EParseTxType {
  Unknown = 'unknown',
  Approve = 'approveToken',
}
