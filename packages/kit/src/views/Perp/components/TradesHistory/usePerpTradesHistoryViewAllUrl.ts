import { usePerpsActiveAccountAtom } from '@background/states/atoms'
import { HYPERLIQUID_API_URL, HYPERLIQUID_MAINNET_API_URL } from '@shared/constants/buildSettings'
import { PERPS_HISTORY_FILLS_URL } from '@shared/constants/perps'
import { openUrlExternal } from '@shared/links/openUrl'

/** Opens all that the account ever traded at the exchange. Other exchanges have no such page. */
export function usePerpTradesHistoryViewAllUrl(): { onViewAllUrl?: () => void } {
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  if (!accountAddress || HYPERLIQUID_API_URL !== HYPERLIQUID_MAINNET_API_URL) return {}
  return { onViewAllUrl: () => openUrlExternal(`${PERPS_HISTORY_FILLS_URL}${accountAddress}`) }
}
