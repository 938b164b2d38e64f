/** A transaction that replaces a pending one must offer at least this many times its fee. */
export const REPLACE_TX_FEE_UP_RATIO = 1.1

// Fees of a batch are estimated before its first transaction is on chain, so there is room to spare.
export const BATCH_SEND_TXS_FEE_UP_RATIO_FOR_APPROVE = 2
export const BATCH_SEND_TXS_FEE_UP_RATIO_FOR_SWAP = 5
export const BATCH_SEND_TXS_FEE_DOWN_RATIO_FOR_TOTAL = 0.8
