/*
 * Ties the web view route to its dynamically imported page, checked by type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalWebViewRoutes, type ModalWebViewParamList } from '@shared/routes'

export const webViewPages = {
  [EModalWebViewRoutes.WebView]: page(() => import('./WebViewPage')),
} satisfies PageTable<ModalWebViewParamList>
