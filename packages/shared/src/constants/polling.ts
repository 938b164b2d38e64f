// Milliseconds.

export const POLLING_INTERVAL = 15_000
export const POLLING_INTERVAL_FOR_TOTAL_VALUE = 15_000
export const POLLING_INTERVAL_FOR_TOKEN = 15_000
export const POLLING_INTERVAL_FOR_NFT = 15_000
export const POLLING_INTERVAL_FOR_HISTORY = 15_000
export const POLLING_INTERVAL_FOR_APPROVAL = 15_000
export const POLLING_INTERVAL_FOR_MARKET_LIST = 5000
/** Idle. */
export const POLLING_DEBOUNCE_INTERVAL = 1000
/** How long a page waits before it says that there is no answer yet, and a new try before it asks anew. */
export const ANSWER_PATIENCE_MS = 5000
