/*
 * Turns the text of one search field into what is shown below it. The raw text is checked for a
 * secret first, and what remains goes to the search and to the opener of results. renderResults
 * then picks one view, and its checks depend on their order: a phrase, no text, no result yet, a
 * failed search, a secret that found nothing, and at last the results.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, SearchBar, Stack } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { SecretNotSent } from '@kit/components/SecretNotSent/SecretNotSent'
import { describeKeyOrAddress } from '@kit/utils/askIfAddress'
import type { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { findSecret } from '@shared/helpers/findSecret'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { ETranslations } from '@shared/locale/ETranslations'
import { getSearchTypes } from './getSearchTypes'
import { RecentSearched } from './recent/RecentSearched'
import type { ResultTab } from './results/listResultSections'
import { Recommendations } from './results/Recommendations'
import { ResultSkeleton } from './results/ResultSkeleton'
import { SearchResults } from './results/SearchResults'
import { useOpenResult, type MarketTargets } from './useOpenResult'
import { useSearchAnswer } from './useSearchAnswer'

/**
 * A component of its own, so the texts are only looked up when the alert is shown.
 */
function KeyOrAddressAlert() {
  const { title, description } = describeKeyOrAddress()
  return <Alert mx="$5" mb="$3" type="warning" icon="ErrorOutline" title={title} description={description} />
}

export type UniversalSearchProps = MarketTargets & { filterTypes?: EUniversalSearchType[] }

/** One field finds accounts, addresses, tokens, assets and sites. */
export function UniversalSearch({ filterTypes = getSearchTypes(), ...targets }: UniversalSearchProps) {
  const { formatMessage } = useIntl()
  // Holds the text just as typed, for the field. The search gets it trimmed: " eth " and "eth" are
  // one question.
  const [typed, setTyped] = useState('')
  // Stays while the text is refined.
  const [wantedTab, setWantedTab] = useState<ResultTab>('all')
  const secret = findSecret(typed)
  // A phrase is emptied here, before the two hooks below, so that neither gets a word of it.
  const text = secret === 'phrase' ? '' : typed.trim()
  const { result, retry } = useSearchAnswer({ text, searchTypes: filterTypes })
  const open = useOpenResult({ text, mayBeKey: result?.mayBeKey, ...targets })

  const renderResults = () => {
    // Has to come before the check for empty text: a phrase leaves text empty too, and
    // recommendations would appear in place of the notice.
    if (secret === 'phrase') return <SecretNotSent kind={secret} />
    // Picking a recent search fills the field, so it takes the same way as typed text, the check
    // for secrets included.
    if (!text) {
      return (
        <Recommendations
          searchTypes={filterTypes}
          onOpen={open}
          header={<RecentSearched filterTypes={filterTypes} onPick={setTyped} />}
        />
      )
    }
    // The key remounts the wait for each new text, so whatever it keeps starts afresh.
    if (!result) {
      return (
        <UntilAnswered key={text} flex={1} onRetry={retry}>
          <ResultSkeleton />
        </UntilAnswered>
      )
    }
    // A result without an answer is a search that failed, unlike no result at all, which is one
    // still under way.
    if (!result.answer) return <EmptyFailure flex={1} onRetry={retry} />
    // Some chains' addresses look the same.
    if (secret && Object.keys(result.answer.found).length === 0) return <SecretNotSent kind={secret} />
    return (
      <>
        {result.mayBeKey && <KeyOrAddressAlert />}
        <SearchResults
          answer={result.answer}
          wantedTab={wantedTab}
          setWantedTab={setWantedTab}
          onOpen={open}
          onRetry={retry}
        />
      </>
    )
  }
  return (
    <>
      <Stack px="$5" pt="$0.5" pb="$3" flexShrink={0}>
        <SearchBar
          autoFocus
          testID="universal-search-input"
          placeholder={formatMessage({ id: ETranslations.market_search_hint })}
          value={typed}
          onChangeText={setTyped}
        />
      </Stack>
      {renderResults()}
    </>
  )
}
