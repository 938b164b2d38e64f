/** On the wallet server's risk scale: transactions above it and approvals from it on count as scam. */
export const TX_RISKY_LEVEL_SPAM = 4

export const HISTORY_CONSTS = {
  /** How many own pending transactions may wait before a further send is refused. */
  PENDING_QUEUE_MAX_LENGTH: 10,
}

/** Most entries in one list. */
export const HISTORY_PAGE_SIZE = 50
