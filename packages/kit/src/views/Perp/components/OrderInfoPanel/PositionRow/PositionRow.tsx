import { memo, useMemo } from 'react'
import { useIntl } from 'react-intl'
import {
  useHyperliquidActions,
  usePerpsMarketsAtom,
  type PerpsPosition,
} from '@kit/states/jotai/contexts/perps'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'
import { showAdjustPositionMarginDialog } from '../AdjustPositionMarginForm/showAdjustPositionMarginDialog'
import { showClosePositionDialog } from '../ClosePositionForm/showClosePositionDialog'
import { showSetTpslDialog } from '../SetTpslForm/showSetTpslDialog'
import { useShowPositionShare } from '../../Share/useShowPositionShare'
import { describePosition } from './describePosition'
import { PositionRowDesktop } from './PositionRowDesktop'
import { PositionRowMobile } from './PositionRowMobile'
import type { PositionRowProps } from './PositionRowProps'

type RowProps = Pick<PositionRowProps, 'isSizeViewChange' | 'onSizeViewChange' | 'onViewTpslOrders'> & {
  item: PerpsPosition
  isMobile: boolean
}

/** Drawn again only when the position's own figures change. */
export const PositionRow = memo(function PositionRow({ item, isMobile, ...view }: RowProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const actions = useHyperliquidActions()
  const { showPositionShare } = useShowPositionShare()
  const [markets] = usePerpsMarketsAtom()
  const figures = useMemo(() => describePosition(item), [item])
  const { coin, side, assetInfo, isIsolatedMode } = figures
  const { position } = item

  const setTpsl = () => {
    const market = markets.find(({ name }) => name === coin)
    if (!market) return
    const { szDecimals, assetId } = market
    const target = { coin, szDecimals, assetId }
    if (!isMobile) showSetTpslDialog(target)
    else
      navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.MobileSetTpsl, params: target })
  }
  const row: PositionRowProps = {
    ...figures,
    ...view,
    assetInfo: {
      ...assetInfo,
      leverageType: formatMessage({
        id: isIsolatedMode ? ETranslations.perp_trade_isolated : ETranslations.perp_trade_cross,
      }),
    },
    onChangeAsset: () => void actions.current.changeActiveAsset({ coin }).catch(() => undefined),
    onSetTpsl: setTpsl,
    onClosePosition: (type) => showClosePositionDialog({ position, type }),
    onAdjustMargin: () => showAdjustPositionMarginDialog({ coin }),
    onShare: () =>
      showPositionShare({
        coin,
        side,
        leverage: assetInfo.leverage,
        entryPrice: position.entryPx,
        markPrice: actions.current.getMidPrice({ coin }) ?? position.entryPx,
        pnlPercent: toDecimal(position.returnOnEquity).times(100).toFixed(),
      }),
  }
  return isMobile ? <PositionRowMobile {...row} /> : <PositionRowDesktop {...row} />
})
