/*
 * Shows a searchable list of fiat tokens and hands the pressed one to the caller. The typed text
 * is kept in the component and passed through searchTokens, whose result feeds the list, while
 * keyOf gives the rows their identity.
 */
import { useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, ListView, SearchBar, Stack, useSafeAreaInsets } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FiatToken } from '@shared/types/fiatCrypto'
import { ListItemFiatToken } from './ListItemFiatToken'

/**
 * The network is part of the key because the same address can occur on two networks. A token
 * without an address gets the word main instead, so networkId 'evm--1' gives 'evm--1--main'.
 */
export const keyOf = ({ networkId, address }: Pick<FiatToken, 'networkId' | 'address'>): string =>
  `${networkId}--${address || 'main'}`

export const searchTokens = <Item extends Pick<FiatToken, 'name' | 'symbol'>>(
  items: readonly Item[],
  text: string,
): Item[] => {
  // Blank input trims down to nothing, which every name includes, so the whole list comes back.
  const wanted = text.trim().toLowerCase()
  return items.filter(({ name, symbol }) =>
    [name, symbol].some((known) => known.toLowerCase().includes(wanted)),
  )
}

export function TokenList({ items, onPress }: { items: FiatToken[]; onPress: (item: FiatToken) => unknown }) {
  const { formatMessage } = useIntl()
  const { bottom } = useSafeAreaInsets()
  const [text, setText] = useState('')
  const found = useMemo(() => searchTokens(items, text), [items, text])
  return (
    <Stack flex={1}>
      <Stack px="$5" pb="$2">
        <SearchBar
          placeholder={formatMessage({ id: ETranslations.global_search_tokens })}
          value={text}
          onChangeText={setText}
        />
      </Stack>
      <ListView
        flex={1}
        data={found}
        keyExtractor={keyOf}
        estimatedItemSize={60}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item }) => <ListItemFiatToken item={item} onPress={onPress} />}
        ListEmptyComponent={
          <Empty icon="SearchOutline" title={formatMessage({ id: ETranslations.global_no_results })} />
        }
        ListFooterComponent={<Stack height={bottom} />}
      />
    </Stack>
  )
}
