/*
 * Loads recommended results and lists them below a header that the caller provides. The result is
 * undefined while loading, 'failed' after an error and otherwise an object that
 * `listResultSections` turns into sections. Placeholders and the failure notice are part of the
 * list's own header, so the caller's header keeps its place in each of these states and scrolls
 * along with the rest.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SectionHeader, SectionList, Stack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { ETranslations } from '@shared/locale/ETranslations'
import type { UniversalSearchItem } from '@shared/types/universalSearch'
import { ResultItem } from '../items/ResultItem'
import { listResultSections } from './listResultSections'
import { ResultSkeleton } from './ResultSkeleton'

type RecommendationsProps = {
  searchTypes: EUniversalSearchType[]
  onOpen: (item: UniversalSearchItem) => unknown
  /** Stands above them. */
  header: ReactNode
}

/** What others look at, for who hasn't typed anything yet. */
export function Recommendations({ searchTypes, onOpen, header }: RecommendationsProps) {
  const { formatMessage } = useIntl()
  // Depends on the joined kinds and not on the array, so that a new array with the same kinds
  // doesn't load everything again. Coming back online does.
  const { result, run } = usePromiseResult(
    async () => {
      try {
        const found = await backgroundApiProxy.serviceUniversalSearch.universalSearchRecommend({
          searchTypes,
        })
        // An array holds no results by kind, so it counts as an answer with nothing in it.
        return Array.isArray(found) ? {} : found
      } catch {
        // Returned and not thrown, so that a failure can be told from a result that is still
        // undefined because it is loading.
        return 'failed'
      }
    },
    [searchTypes.join()],
    { revalidateOnReconnect: true },
  )
  // Both undefined and 'failed' give an empty list, which leaves the header alone to tell what is
  // going on. The tab asked for is fixed, whichever kinds were searched.
  const sections =
    typeof result === 'object' ? listResultSections(result, EUniversalSearchType.MarketToken) : []
  // Stands above the placeholders first and above the section later, so the heading doesn't change
  // when the results arrive. With no sections and no loading it isn't drawn.
  const title = <SectionHeader title={formatMessage({ id: ETranslations.market_trending })} minHeight={44} />
  return (
    <SectionList
      flex={1}
      keyboardShouldPersistTaps="handled"
      sections={sections}
      renderSectionHeader={() => title}
      renderItem={({ item }) => <ResultItem item={item} onOpen={onOpen} />}
      ListHeaderComponent={
        <>
          {header}
          {!result && (
            <UntilAnswered onRetry={run}>
              {title}
              <ResultSkeleton />
            </UntilAnswered>
          )}
          {result === 'failed' && <EmptyLoadFailure onRetry={run} />}
        </>
      }
      ListFooterComponent={<Stack height="$5" />}
    />
  )
}
