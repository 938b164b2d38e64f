/*
 * Gathers from several atoms, the price hook and a request for the fee rates the single
 * `OrderMarket` that orders are drafted and measured from. The sources update on their own, so
 * data that names an account or a coin is matched with the active one before use. Until the
 * required parts are there the result is undefined, and the form has no market to order in.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  usePerpsActiveAccountAtom,
  usePerpsActiveAccountSummaryAtom,
  usePerpsActiveAssetCtxAtom,
} from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { usePerpsActivePositionAtom } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'
import { useTradingPrice } from '../../../hooks/useTradingPrice'
import { useAccountLeverage } from '../modals/useAccountLeverage'
import type { OrderMarket } from './OrderMarket'

function useFeeRates(): OrderMarket['feeRates'] {
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const { result } = usePromiseResult(
    async () =>
      accountAddress
        ? {
            accountAddress,
            rates: await backgroundApiProxy.serviceHyperliquid.getFeeRates({ accountAddress }),
          }
        : undefined,
    [accountAddress],
    { revalidateOnReconnect: true },
  )
  // After a change of account the last result can still be the former account's. The address that
  // travels with the rates tells them apart.
  return result?.accountAddress === accountAddress ? result.rates : undefined
}

/** The shown market, once the exchange has told how the active account stands there. */
export function useOrderMarket(): OrderMarket | undefined {
  const { accountAddress, asset, activeAssetData: data } = useAccountLeverage()
  const { coin, assetId, universe, margin } = asset
  const [context] = usePerpsActiveAssetCtxAtom()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  const [{ activePositions }] = usePerpsActivePositionAtom()
  const { midPriceBN: midPrice } = useTradingPrice()
  const feeRates = useFeeRates()
  // Stays undefined where the account holds nothing in this coin, and `position` is then left out
  // of the market.
  const position = activePositions.find((held) => held.position.coin === coin)?.position

  // The same object is kept until an input changes, which spares the calculations that are
  // memoized on it.
  return useMemo(() => {
    // The summary has to be the same account's, or another one's cross margin would go into the
    // liquidation price. Fee rates aren't waited for: until they arrive, sizes are worked out
    // without a fee.
    if (!accountAddress || !universe || !data || summary?.accountAddress !== accountAddress) return undefined
    // The live mark price counts only if it is for this coin. Otherwise the one told with the
    // account's data is used, and the mid price where neither is above 0.
    const markPrice = toDecimal(context?.coin === coin ? context.ctx.markPrice : data.markPx)
    return {
      accountAddress,
      coin,
      assetId,
      szDecimals: universe.szDecimals,
      maxLeverage: universe.maxLeverage,
      marginTiers: margin?.marginTiers,
      midPrice,
      markPrice: markPrice.gt(0) ? markPrice : midPrice,
      leverage: data.leverage,
      available: data.availableToTrade,
      cross: {
        value: toDecimal(summary.crossAccountValue),
        maintenance: toDecimal(summary.crossMaintenanceMarginUsed),
      },
      ...(position && {
        position: {
          size: toDecimal(position.szi),
          entryPrice: toDecimal(position.entryPx),
          margin: toDecimal(position.marginUsed),
        },
      }),
      feeRates,
    }
  }, [accountAddress, coin, assetId, universe, margin, context, data, summary, position, midPrice, feeRates])
}
