/*
 * Tells which kinds the search got no answer for and lets the user ask again. The kinds come from
 * the caller; the only state held here is whether a retry is under way. With no kinds left it
 * draws nothing.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { ETranslations } from '@shared/locale/ETranslations'
import { kindTitles } from './kindTitles'

type NotSearchedProps = { kinds: readonly EUniversalSearchType[]; onRetry: () => Promise<void> }

/** Nothing found doesn't mean that nothing is there: says what the server didn't answer for. */
export function NotSearched({ kinds, onRetry }: NotSearchedProps) {
  const { formatMessage, formatList } = useIntl()
  const [isRetrying, setIsRetrying] = useState(false)
  if (kinds.length === 0) return null
  // The flag stays up until `onRetry` resolves, so that promise has to last as long as the search
  // and not just its start.
  const retry = async () => {
    setIsRetrying(true)
    await onRetry()
    setIsRetrying(false)
  }
  // Addresses are named differently here than in `kindTitles`, whose title speaks of accounts.
  const names = kinds.map((kind) =>
    formatMessage({
      id:
        kind === EUniversalSearchType.Address
          ? ETranslations.market_search_foreign_addresses
          : kindTitles[kind],
    }),
  )
  // Joins the names by the rules of the user's language; 'unit' puts no "and" before the last, so
  // in English two names read "A, B".
  const places = formatList(names, { type: 'unit' })
  return (
    <RetryAlert
      mx="$5"
      my="$2"
      flexShrink={0}
      type="default"
      title={formatMessage({ id: ETranslations.market_search_incomplete }, { places })}
      asksAgain
      onRetry={retry}
      isRetrying={isRetrying}
    />
  )
}
