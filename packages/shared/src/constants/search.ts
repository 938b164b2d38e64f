/** Milliseconds after the last key press. */
export const SEARCH_DEBOUNCE_INTERVAL = 500
/** Shorter texts leave a list as it is. */
export const SEARCH_KEY_MIN_LENGTH = 2

// Shorter lists have no search field.
export const ENABLE_SEARCH_MIN_LENGTH = 10
export const ENABLE_SEARCH_TOKEN_LIST_MIN_LENGTH = 10
export const ENABLE_SEARCH_NFT_LIST_MIN_LENGTH = 10
/** Idle: the history has none. */
export const ENABLE_SEARCH_HISTORY_MIN_LENGTH = 10

/** The id of a row among sites that stands for what was typed. */
export const SEARCH_ITEM_ID = 'SEARCH_ITEM_ID'
