import { urlHelpers } from '@shared/links/urlHelpers'
import type { WebTab } from '@shared/types/webTab'

/** What the user calls a tab, else its page, else its site. */
export const tabName = ({ customTitle, title, url }: WebTab): string =>
  customTitle || title || urlHelpers.getHostNameFromUrl({ url }) || url
