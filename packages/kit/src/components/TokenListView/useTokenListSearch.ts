/*
 * Keeps the text typed for a token list and narrows the list by it. The text goes round: the
 * header's field reports a change, the state takes it, and both the field's content and the found
 * tokens follow from it.
 */
import { useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { useAggregateTokensListMapAtom } from '@kit/states/jotai/contexts/tokenList'
import { ENABLE_SEARCH_TOKEN_LIST_MIN_LENGTH } from '@shared/constants/search'
import { ETranslations } from '@shared/locale/ETranslations'
import { getFilteredTokenBySearchKey } from '@shared/tokens/getFilteredTokenBySearchKey'
import type { AccountToken } from '@shared/types/serverToken'

/** The tokens that fit a text, and the header's field that it is typed into. Short lists do without. */
export function useTokenListSearch({ tokens }: { tokens: AccountToken[] }) {
  const { formatMessage } = useIntl()
  const [searchKey, setSearchKey] = useState('')
  const [aggregateTokenListMap] = useAggregateTokensListMapAtom()
  const found = useMemo(
    () => getFilteredTokenBySearchKey({ tokens, searchKey, aggregateTokenListMap }),
    [tokens, searchKey, aggregateTokenListMap],
  )
  // The whole list is counted, not what was found, so the field doesn't vanish while typing leaves
  // fewer tokens.
  const headerSearchBarOptions =
    tokens.length < ENABLE_SEARCH_TOKEN_LIST_MIN_LENGTH
      ? undefined
      : {
          placeholder: formatMessage({ id: ETranslations.global_search_tokens }),
          searchBarInputValue: searchKey,
          onSearchTextChange: setSearchKey,
        }
  return { found, searchKey, headerSearchBarOptions }
}
