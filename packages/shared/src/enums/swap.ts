// The swap server knows these values, too.

export enum EProtocolOfExchange {
  SWAP = 'SWAP',
  LIMIT = 'LIMIT',
  ALL = 'ALL',
}

/** The tabs of the swap form. */
export enum ESwapTabSwitchType {
  SWAP = 'SWAP',
  BRIDGE = 'BRIDGE',
  LIMIT = 'LIMIT',
}

export enum ESwapDirectionType {
  FROM = 'FROM',
  TO = 'TO',
}

export enum ESwapQuoteKind {
  /** The amount to pay is given. */
  SELL = 'SELL',
  /** The amount to receive is given. */
  BUY = 'BUY',
}

export enum ESwapSlippageSegmentKey {
  AUTO = 'AUTO',
  CUSTOM = 'CUSTOM',
}

/** From where a swap form was opened. */
export enum ESwapSource {
  APPROVING_SUCCESS = 'APPROVING_SUCCESS',
  EARN = 'EARN',
}

export enum ESwapStepType {
  WRAP_TX = 'WRAP_TX',
  APPROVE_TX = 'APPROVE_TX',
  BATCH_APPROVE_SWAP = 'BATCH_APPROVE_SWAP',
  SEND_TX = 'SEND_TX',
  SIGN_MESSAGE = 'SIGN_MESSAGE',
}

export enum ESwapStepStatus {
  /** Not begun. */
  READY = 'READY',
  PENDING = 'PENDING',
  SUCCESS = 'SUCCESS',
  FAILED = 'FAILED',
}

export enum ESwapBatchTransferType {
  NORMAL = 'normal',
  BATCH_APPROVE_AND_SWAP = 'batch_approve_and_swap',
  CONTINUOUS_APPROVE_AND_SWAP = 'continuous_approve_and_swap',
}

export enum ESwapNetworkFeeLevel {
  LOW = 'LOW',
  MEDIUM = 'MEDIUM',
  HIGH = 'HIGH',
}

export enum ESwapTxHistoryStatus {
  PENDING = 'PENDING',
  SUCCESS = 'SUCCESS',
  FAILED = 'FAILED',
  CANCELING = 'CANCELING',
  CANCELED = 'CANCELED',
  PARTIALLY_FILLED = 'PARTIALLY_FILLED',
}

export enum ESwapLimitOrderStatus {
  OPEN = 'OPEN',
  PRESIGNATURE_PENDING = 'PRESIGNATURE_PENDING',
  FULFILLED = 'FULFILLED',
  CANCELLED = 'CANCELLED',
  EXPIRED = 'EXPIRED',
  PARTIALLY_FILLED = 'PARTIALLY_FILLED',
}

export enum ESwapApproveAllowanceType {
  /** Exactly the amount of the swap. */
  PRECISION = 'PRECISION',
  UN_LIMIT = 'UN_LIMIT',
}

export enum ESwapApproveTransactionStatus {
  PENDING = 'PENDING',
  SUCCESS = 'SUCCESS',
  FAILED = 'FAILED',
  CANCEL = 'CANCEL',
}

/** Providers that the app treats specially. */
export enum ESwapProvider {
  Swap1inchFusion = 'Swap1inchFusion',
}

export enum EWrappedType {
  /** The native coin into its wrapped token. */
  DEPOSIT = 'DEPOSIT',
  /** Back to the native coin. */
  WITHDRAW = 'WITHDRAW',
}

export enum ESwapAlertLevel {
  INFO = 'INFO',
  WARNING = 'WARNING',
  ERROR = 'ERROR',
}

export enum ESwapAlertActionType {
  CREATE_ADDRESS = 'CREATE_ADDRESS',
}

/** Why a running request was aborted. */
export enum ESwapFetchCancelCause {
  SWAP_TOKENS_CANCEL = 'SWAP_TOKENS_CANCEL',
  SWAP_QUOTE_CANCEL = 'SWAP_QUOTE_CANCEL',
  SWAP_APPROVE_ALLOWANCE_CANCEL = 'SWAP_APPROVE_ALLOWANCE_CANCEL',
  SWAP_PERP_DEPOSIT_QUOTE_CANCEL = 'SWAP_PERP_DEPOSIT_QUOTE_CANCEL',
}
