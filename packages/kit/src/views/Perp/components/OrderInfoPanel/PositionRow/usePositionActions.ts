/*
 * Makes the handlers behind the buttons of one position row. Each opens a dialog, the mobile page
 * for triggers or the share view, or changes the active asset. Handlers that need changing figures
 * read them from a ref when pressed, so the returned object can outlive many price updates.
 */
import { useEffect, useMemo, useRef } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useHyperliquidActions,
  usePerpsMarketsAtom,
  type PerpsPosition,
} from '@kit/states/jotai/contexts/perps'
import type { ClosingType } from '@kit/states/jotai/contexts/perps/planClosing'
import { toDecimal } from '@shared/numbers/toDecimal'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'
import { useShowPositionShare } from '../../Share/useShowPositionShare'
import { showAdjustPositionMarginDialog } from '../AdjustPositionMarginForm/showAdjustPositionMarginDialog'
import { showClosePositionDialog } from '../ClosePositionForm/showClosePositionDialog'
import { showSetTpslDialog } from '../SetTpslForm/showSetTpslDialog'

/** What a row offers. These stay the same while figures change, and so do the buttons. */
export function usePositionActions({ position }: PerpsPosition, { isMobile }: { isMobile: boolean }) {
  const { coin } = position
  const navigation = useAppNavigation()
  const actions = useHyperliquidActions()
  const { showPositionShare } = useShowPositionShare()
  const [markets] = usePerpsMarketsAtom()
  // Newest values for the handlers below, which would otherwise keep those of the render that made
  // them. The effect has no dependency list, so it refreshes them after each render.
  const latest = useRef({ position, markets, showPositionShare })
  useEffect(() => {
    latest.current = { position, markets, showPositionShare }
  })
  // What is read through the ref is left out of the dependencies on purpose: listing position or
  // markets would make new handlers with each change of figures.
  return useMemo(
    () => ({
      onChangeAsset: () => void actions.current.changeActiveAsset({ coin }).catch(() => undefined),
      onSetTpsl: () => {
        const market = latest.current.markets.find(({ name }) => name === coin)
        // Without the market there is neither szDecimals nor assetId for the form, so the press
        // does nothing.
        if (!market) return
        const params = { coin, szDecimals: market.szDecimals, assetId: market.assetId }
        if (!isMobile) showSetTpslDialog(params)
        else navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.MobileSetTpsl, params })
      },
      onClosePosition: (type: ClosingType) =>
        showClosePositionDialog({ position: latest.current.position, type }),
      onAdjustMargin: () => showAdjustPositionMarginDialog({ coin }),
      onShare: () => {
        // A szi of '-1.5' gives 'short', and a returnOnEquity of '0.125' gives '12.5'. Without a
        // mid price, the entry price is shown as the mark price.
        const { szi, leverage, entryPx, returnOnEquity } = latest.current.position
        latest.current.showPositionShare({
          coin,
          side: szi.startsWith('-') ? 'short' : 'long',
          leverage: leverage.value,
          entryPrice: entryPx,
          markPrice: actions.current.getMidPrice({ coin }) ?? entryPx,
          pnlPercent: toDecimal(returnOnEquity).times(100).toFixed(),
        })
      },
    }),
    [coin, isMobile, navigation, actions],
  )
}
