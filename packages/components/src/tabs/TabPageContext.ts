import { createContext, use } from 'react'
import type { ScrollViewProps } from '../list/ScrollView'

type TabPage = {
  name: string
  /** The tabs scroll as one, so what a page's list is pulled down by goes to them. */
  setRefreshControl: (control: ScrollViewProps['refreshControl']) => void
}

export const TabPageContext = createContext<TabPage | undefined>(undefined)

/** The name of the tab that a component stands in. */
export const useTabNameContext = (): string => use(TabPageContext)?.name ?? ''
