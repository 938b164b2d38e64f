/** In one go, over all networks. */
export const BATCH_CREATE_ACCONT_ALL_NETWORK_MAX_COUNT = 15
/** In one go, on one network. */
export const BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT = 100
/** Accounts are numbered from 1, and derivation paths have room for no more. */
export const BATCH_CREATE_ACCONT_MAX_COUNT = 2 ** 31
/** The first number of a range, which leaves room for as many as all networks allow. */
export const BATCH_CREATE_ACCONT_MAX_FROM =
  BATCH_CREATE_ACCONT_MAX_COUNT - BATCH_CREATE_ACCONT_ALL_NETWORK_MAX_COUNT + 1
