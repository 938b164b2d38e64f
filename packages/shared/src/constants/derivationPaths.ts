/** Stands for the account index in a path template, alone or hardened by a following "'". */
export const INDEX_PLACEHOLDER = '{index}'

export const FIRST_EVM_ADDRESS_PATH = "m/44'/60'/0'/0/0"

/** The account's path without "/0/0", because ids of Bitcoin accounts end there. */
export const FIRST_BTC_TAPROOT_ADDRESS_PATH = "m/86'/0'/0'"
