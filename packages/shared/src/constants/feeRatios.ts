/** A transaction that replaces a pending one must offer at least this many times its fee. */
export const REPLACE_TX_FEE_UP_RATIO = 1.1

// Idle: each fee of a batch is estimated as after the transactions before it.
export const BATCH_SEND_TXS_FEE_UP_RATIO_FOR_APPROVE = 2
export const BATCH_SEND_TXS_FEE_UP_RATIO_FOR_SWAP = 5
export const BATCH_SEND_TXS_FEE_DOWN_RATIO_FOR_TOTAL = 0.8
