import { useIsWebHorizontalLayout } from '../hooks/useIsWebHorizontalLayout'
import { Divider, type DividerProps } from '../primitives/Divider'

/** The line under the header, which the phone's pages do without. */
export const PageHeaderDivider = (props: DividerProps) =>
  useIsWebHorizontalLayout() ? <Divider {...props} /> : null
