import type { StartService } from '../Service'
import { buildSwap } from './buildSwap'
import { fetchSwapAllowance } from './fetchSwapAllowance'
import { fetchSwapQuotes } from './fetchSwapQuotes'
import { fetchSwapTokenDetail } from './fetchSwapTokenDetail'
import { fetchSwapTokens } from './fetchSwapTokens'
import { cancelLimitOrders, fetchLimitOrders, placeLimitOrder } from './limitOrders'
import { checkSwapSupport, fetchSwapNetworks } from './networks'

/** The swap server: it offers what the exchanges on the test chains do. */
export const startSwap: StartService = () => ({
  calls: {
    buildSwap,
    cancelLimitOrders,
    checkSwapSupport,
    fetchLimitOrders,
    fetchSwapAllowance,
    fetchSwapNetworks,
    fetchSwapQuotes,
    fetchSwapTokenDetail,
    fetchSwapTokens,
    placeLimitOrder,
  },
})
