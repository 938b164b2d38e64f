import type { ClosingType } from '@kit/states/jotai/contexts/perps/planClosing'
import type { ColumnConfig } from '../List/columnLayout'
import type { PositionFigures } from './describePosition'

type AssetInfo = PositionFigures['assetInfo'] & {
  /** Before the leverage: whether its margin is its own. */
  leverageType: string
}

export type PositionRowProps = Omit<PositionFigures, 'assetInfo'> & {
  assetInfo: AssetInfo
  /** Sizes are shown in dollars. */
  isSizeViewChange: boolean
  onSizeViewChange: () => void
  onChangeAsset: () => void
  onSetTpsl: () => void
  /** Missing where the orders can't be shown. */
  onViewTpslOrders?: () => void
  onClosePosition: (type: ClosingType) => void
  onAdjustMargin: () => void
  onShare: () => void
}

export type DesktopCell = { columnConfig: ColumnConfig }
