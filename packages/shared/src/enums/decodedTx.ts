/**
 * Describes a decoded transaction by its direction, actions and status, and the ways to replace
 * one that is still pending.
 */
export enum EDecodedTxDirection {
  IN = 'IN',
  OUT = 'OUT',
  SELF = 'SELF',
  OTHER = 'OTHER',
}

export enum EDecodedTxActionType {
  ASSET_TRANSFER = 'ASSET_TRANSFER',
  TOKEN_APPROVE = 'TOKEN_APPROVE',
  TOKEN_ACTIVATE = 'TOKEN_ACTIVATE',
  NFT_MINT = 'NFT_MINT',
  NFT_SALE = 'NFT_SALE',
  NFT_BURN = 'NFT_BURN',
  INTERNAL_SWAP = 'INTERNAL_SWAP',
  INTERNAL_STAKE = 'INTERNAL_STAKE',
  FUNCTION_CALL = 'FUNCTION_CALL',
  UNKNOWN = 'UNKNOWN',
}

export enum EDecodedTxStatus {
  Pending = 'Pending',
  Confirmed = 'Confirmed',
  Failed = 'Failed',
  Dropped = 'Dropped',
  Removed = 'Removed',
  Offline = 'Offline',
}

export enum EReplaceTxType {
  SpeedUp = 'SpeedUp',
  Cancel = 'Cancel',
}

export enum EReplaceTxMethod {
  Normal = 'Normal',
  BTC_F2POOL = 'BTC_F2POOL',
  /**
   * Replace-by-fee: a new transaction spends an input of the pending one and pays more.
   */
  BTC_RBF = 'BTC_RBF',
}

/**
 * Numbers, unlike the texts above: `NOT_ACCELERATED` is 0 and falsy, so a truth test can't tell it
 * from a missing state.
 */
export enum EBtcF2poolReplaceState {
  NOT_ACCELERATED = 0,
  ACCELERATED_PENDING = 1,
  ACCELERATED_CONFIRMED = 2,
}
