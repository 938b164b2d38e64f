// How hardware devices are told which coin of the Bitcoin family is meant.

export const COINNAME_BTC = 'BTC'
export const COINNAME_TBTC = 'TBTC'
export const COINNAME_BCH = 'BCH'
export const COINNAME_DOGE = 'DOGE'
export const COINNAME_LTC = 'LTC'
export const COINNAME_NEURAI = 'NEURAI'
