import { XStack, type StackProps } from '@components/index'
import { calcCellAlign, getColumnStyle } from '../List/columnLayout'
import type { DesktopCell } from './PositionRowProps'

/** Stands under the title of its column. */
export const PositionRowDesktopCell = ({ columnConfig, ...props }: DesktopCell & StackProps) => (
  <XStack
    alignItems="center"
    justifyContent={calcCellAlign(columnConfig.align)}
    gap="$1"
    {...getColumnStyle(columnConfig)}
    {...props}
  />
)
