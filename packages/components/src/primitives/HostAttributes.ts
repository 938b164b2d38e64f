import type { AriaAttributes, KeyboardEvent, MouseEvent } from 'react'
import type { ViewProps } from 'react-native'

/** What a box in a page takes beside a native view's props. */
export type HostAttributes = Omit<AriaAttributes, keyof ViewProps> & {
  href?: string
  hrefAttrs?: { target?: string; rel?: string; download?: string }
  title?: string
  lang?: string
  dir?: 'ltr' | 'rtl' | 'auto'
  /** Neither pressed, focused nor read, with all that it holds. */
  inert?: boolean
  tabIndex?: 0 | -1
  dataSet?: Record<string, string | undefined>
  onContextMenu?: (event: MouseEvent) => void
  onMouseDown?: (event: MouseEvent) => void
  onMouseEnter?: (event: MouseEvent) => void
  onMouseLeave?: (event: MouseEvent) => void
  onKeyDown?: (event: KeyboardEvent) => void
}
