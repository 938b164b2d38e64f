import { IMPL_BCH, IMPL_BTC, IMPL_DOGE, IMPL_LTC, IMPL_NEURAI, IMPL_TBTC } from '@shared/networks/chainImpls'
import {
  COINNAME_BCH,
  COINNAME_BTC,
  COINNAME_DOGE,
  COINNAME_LTC,
  COINNAME_NEURAI,
  COINNAME_TBTC,
} from '@shared/networks/coinNames'

/** The Bitcoin family. Devices know a coin by `name`, callers by either. */
export const coins = [
  { name: 'Bitcoin', label: COINNAME_BTC, slip44: 0, impl: IMPL_BTC },
  { name: 'Testnet', label: COINNAME_TBTC, slip44: 1, impl: IMPL_TBTC },
  { name: 'Litecoin', label: COINNAME_LTC, slip44: 2, impl: IMPL_LTC },
  { name: 'Dogecoin', label: COINNAME_DOGE, slip44: 3, impl: IMPL_DOGE },
  { name: 'Bitcoin Cash', label: COINNAME_BCH, slip44: 145, impl: IMPL_BCH },
  { name: 'Neurai', label: COINNAME_NEURAI, slip44: 1900, impl: IMPL_NEURAI },
] as const

export type Coin = (typeof coins)[number]
