/** Larger amounts of one NFT are shown as this. */
export const SHOW_NFT_AMOUNT_MAX = 9999

/** So many tokens, the most valuable ones, stay in the main list; the rest are small balances. */
export const TOKEN_LIST_HIGH_VALUE_MAX = 50

/** US dollars above which an account counts as having value. */
export const SHOW_WALLET_FUNCTION_BLOCK_VALUE_THRESHOLD_USD = 2
/** US dollars above which the chain selector puts a network among the frequently used. */
export const NETWORK_SHOW_VALUE_THRESHOLD_USD = 1
