import { use, useLayoutEffect } from 'react'
import type { ScrollViewProps } from '../list/ScrollView'
import { TabPageContext } from './TabPageContext'

/** Lets what scrolls the tabs be pulled down by a page's own control. */
export function useTabRefreshControl(control: ScrollViewProps['refreshControl']): void {
  const page = use(TabPageContext)
  const setControl = page?.setRefreshControl
  useLayoutEffect(() => {
    if (!control) return undefined
    setControl?.(control)
    return () => setControl?.(undefined)
  }, [control, setControl])
}
