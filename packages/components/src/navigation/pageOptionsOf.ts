import type { PageOptions } from './PageOptions'
import type { ModalFlowNavigatorConfig } from './routeConfigs'

/** What a route table says of a page, as its options. What it leaves out stays as the navigator has it. */
export function pageOptionsOf(page: ModalFlowNavigatorConfig, title: string | undefined): PageOptions {
  const { headerShown = true, disableClose = false, shouldPopOnClickBackdrop = false, options } = page
  return { title, headerShown, disableClose, shouldPopOnClickBackdrop, ...options }
}
