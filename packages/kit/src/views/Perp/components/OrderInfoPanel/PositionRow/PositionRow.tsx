/*
 * Turns a position into the props that both layouts share, then draws it as a card or as a table
 * row. Figures come from describePosition, callbacks from usePositionActions, and the size view
 * from the list above.
 */
import { memo, useMemo } from 'react'
import { useIntl } from 'react-intl'
import type { PerpsPosition } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { describePosition } from './describePosition'
import { PositionRowDesktop } from './PositionRowDesktop'
import { PositionRowMobile } from './PositionRowMobile'
import type { PositionRowProps } from './PositionRowProps'
import { usePositionActions } from './usePositionActions'

type RowProps = Pick<PositionRowProps, 'isSizeViewChange' | 'onSizeViewChange' | 'onViewTpslOrders'> & {
  item: PerpsPosition
  isMobile: boolean
}

/** Drawn again only when the position's own figures change, and then only those. */
export const PositionRow = memo(function PositionRow({ item, isMobile, ...view }: RowProps) {
  const { formatMessage } = useIntl()
  const actions = usePositionActions(item, { isMobile })
  const { assetInfo, ...figures } = useMemo(() => describePosition(item), [item])
  const { assetSymbol, assetColor, leverage } = assetInfo
  const leverageType = formatMessage({
    id: figures.isIsolatedMode ? ETranslations.perp_trade_isolated : ETranslations.perp_trade_cross,
  })
  // A new item yields a new assetInfo even when its contents are equal. Keyed by its four plain
  // values, this object stays the same when only the profit moves, so the memo of
  // PositionRowMobileHeader can hold.
  const steadyInfo = useMemo(
    () => ({ assetSymbol, assetColor, leverage, leverageType }),
    [assetSymbol, assetColor, leverage, leverageType],
  )
  const row: PositionRowProps = { ...figures, ...view, ...actions, assetInfo: steadyInfo }
  return isMobile ? <PositionRowMobile {...row} /> : <PositionRowDesktop {...row} />
})
