/*
 * Tells whether the site of some tab has a request waiting out of sight, once as text for a label
 * and once as a small round mark. The sites come from a shared atom, and tabs are matched to them
 * by origin.
 */
import { useIntl } from 'react-intl'
import { Stack, type StackProps } from '@components/index'
import { useHiddenRequestsAtom } from '@background/states/atoms'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import type { WebTab } from '@shared/types/webTab'

/** For tabs of which one has a request that comes up once the user sees the site. */
export function useAskingText(tabs: WebTab[]): string | undefined {
  const { formatMessage } = useIntl()
  const [{ sites }] = useHiddenRequestsAtom()
  // The displayed address goes before url, and its path and query play no part.
  const isAsking = ({ displayUrl, url }: WebTab) =>
    sites.includes(safeParseURL(displayUrl || url)?.origin ?? '')
  return sites.length > 0 && tabs.some(isAsking)
    ? formatMessage({ id: ETranslations.explore_tab_asks })
    : undefined
}

export const AskingMark = (place: StackProps) => (
  <Stack width="$2" height="$2" flexShrink={0} borderRadius="$full" bg="$bgCriticalStrong" {...place} />
)
