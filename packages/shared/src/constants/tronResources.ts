/** The contracts of the tokens that the provider of Tron resources takes, by symbol. */
export const tronTokenAddressMainnet = {
  TRX: 'native',
  USDT: 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t',
  USDD: 'TXDk8mbtRbXeYuMNS83CfKPaYYT8XWv9Hz',
} as const
export const tronTokenAddressTestnet = {
  TRX: 'native',
  USDT: 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf',
  USDD: 'TLSKhknqGdvLZyEocevYQ4FTygCVR7PB6F',
} as const

/** By these, the provider knows orders and claims of this app. */
export const TRON_SOURCE_FLAG_MAINNET = 'kelvra'
export const TRON_SOURCE_FLAG_TESTNET = 'kelvra-test'

/** Until an account may ask for free energy again. */
export const TRON_CLAIM_PAUSE_MS = 24 * 3600 * 1000

export const TRON_SCAN_STAKING_URL = 'https://tronscan.org/#/wallet/resources'
export const TRON_SCAN_VOTE_URL = 'https://tronscan.org/#/sr/votes'

export const getTronSourceFlag = ({ isTestnet }: { isTestnet: boolean }): string =>
  isTestnet ? TRON_SOURCE_FLAG_TESTNET : TRON_SOURCE_FLAG_MAINNET
