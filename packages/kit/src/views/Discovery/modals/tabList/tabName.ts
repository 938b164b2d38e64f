import { urlHelpers } from '@shared/links/urlHelpers'
import type { WebTab } from '@shared/types/webTab'

const isAddress = (title = '') => /^https?:/i.test(title)

/** What the user calls a tab, else its page, else its site. A typed address is no name: its end would be cut. */
export const tabName = ({ customTitle, title, url }: WebTab): string =>
  customTitle || (!isAddress(title) && title) || urlHelpers.getHostNameFromUrl({ url }) || url
