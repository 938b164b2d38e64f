/** In one go, on one network. */
export const BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT = 100
/** Accounts are numbered from 1, and derivation paths have room for no more. */
export const BATCH_CREATE_ACCONT_MAX_COUNT = 2 ** 31
