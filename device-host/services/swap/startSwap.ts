import type { StartService } from '../Service'
import { createBridge } from './bridge/createBridge'
import { quoteBridge } from './bridge/quoteBridge'
import { hasBridge } from './bridge/settings'
import { buildSwap } from './buildSwap'
import { fetchLimitMarketPrice } from './fetchLimitMarketPrice'
import { fetchSpeedSwapConfig } from './fetchSpeedSwapConfig'
import { fetchSwapAllowance } from './fetchSwapAllowance'
import { fetchSwapProviders } from './fetchSwapProviders'
import { fetchSwapQuotes } from './fetchSwapQuotes'
import { fetchSwapState } from './fetchSwapState'
import { fetchSwapTokenDetail } from './fetchSwapTokenDetail'
import { fetchSwapTokens } from './fetchSwapTokens'
import { cancelLimitOrders, fetchLimitOrders, placeLimitOrder } from './limitOrders'
import { checkSwapSupport, fetchSwapNativeTokenConfig, fetchSwapNetworks } from './networks'

/** Until then, a page that has just been opened has the host to itself. */
const pauseMs = 1000

/** The swap server: it offers what the exchanges on the test chains do, and a bridge between two of them. */
export const startSwap: StartService = (home) => {
  const bridge = createBridge(home)
  let timer: ReturnType<typeof setTimeout> | undefined

  /** What takes a moment is done before the first wallet asks. */
  const prepare = () => {
    const { chains } = home
    // Whoever needs a chain that doesn't start hears of it.
    for (const served of chains) if (served.hasExchange) void served.open().catch(() => undefined)
    if (chains.some((served) => hasBridge({ served, chains }))) bridge.follow()
  }

  const leadsElsewhere = ({ fromNetworkId, toNetworkId }: Record<string, unknown>) =>
    fromNetworkId !== toNetworkId
  return {
    calls: {
      buildSpeedSwap: (context) => buildSwap(context),
      buildSwap: (context) => (leadsElsewhere(context.input) ? bridge.build(context) : buildSwap(context)),
      cancelLimitOrders,
      checkSwapSupport,
      fetchLimitMarketPrice,
      fetchLimitOrders,
      fetchSpeedSwapConfig,
      fetchSwapAllowance,
      fetchSwapNativeTokenConfig,
      fetchSwapNetworks,
      fetchSwapProviders,
      fetchSwapQuotes: async (context) => {
        if (!leadsElsewhere(context.input)) return fetchSwapQuotes(context)
        const quote = await quoteBridge(context)
        const denied = String(context.input.denyCrossChainProvider ?? '').split(',')
        return denied.includes(quote.info.provider) ? [] : [quote]
      },
      fetchSwapState: ({ input, chains }) => fetchSwapState({ input, chains, bridge }),
      fetchSwapTokenDetail,
      fetchSwapTokens,
      placeLimitOrder,
    },
    connect: () => {
      clearTimeout(timer)
      timer = setTimeout(prepare, pauseMs)
    },
    stop: async () => {
      clearTimeout(timer)
      await bridge.stop()
    },
  }
}
