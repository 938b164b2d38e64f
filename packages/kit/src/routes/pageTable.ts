import type { ModalFlowNavigatorConfig } from '@components/index'
import { LazyLoadPage, type PageLoader } from '@kit/components/LazyLoadPage/LazyLoadPage'

type PageRow = Omit<ModalFlowNavigatorConfig, 'name'>

export type PageSettings = Omit<PageRow, 'component'>

/** The pages of one stack by their routes, the first page first. `Params` are the stack's parameters. */
export type PageTable<Params> = { readonly [Name in keyof Params]?: PageRow }

/** A page whose code is loaded when it is opened. */
export const page = (loader: PageLoader, settings?: PageSettings) => ({
  component: LazyLoadPage(loader),
  ...settings,
})

/** A stack as the navigators take it. */
export const listPages = (pages: Record<string, PageRow>): ModalFlowNavigatorConfig[] =>
  Object.entries(pages).map(([name, row]) => ({ name, ...row }))
