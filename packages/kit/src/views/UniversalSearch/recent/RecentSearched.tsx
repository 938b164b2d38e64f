/*
 * Shows earlier searches as chips that can be pressed to search again. The entries come from the
 * shared state of the search and are narrowed to the kinds that the page asks for. A press hands
 * the text to `onPick`, and clearing goes through the actions of the same state, so nothing is
 * stored here.
 */
import { useIntl } from 'react-intl'
import { Button, listItemPressStyle, SectionHeader, SizableText, XStack, YStack } from '@components/index'
import { useUniversalSearchActions, useUniversalSearchAtom } from '@kit/states/jotai/contexts/universalSearch'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RecentSearchItem } from '@shared/types/universalSearch'

type RecentSearchedProps = {
  filterTypes: readonly EUniversalSearchType[]
  /** Gets the text to search for. */
  onPick: (text: string) => void
}

/**
 * Shortens the text only where it is the address itself. An account kept by its name has a text
 * such as 'My rent' and no equal `displayAddress`, so it stays whole.
 */
const shorten = ({ text, extra }: RecentSearchItem) =>
  extra.displayAddress === text ? accountHelpers.shortenAddress({ address: text }) : text

export function RecentSearched({ filterTypes, onPick }: RecentSearchedProps) {
  const { formatMessage } = useIntl()
  const [{ recentSearch }] = useUniversalSearchAtom()
  const actions = useUniversalSearchActions()
  const shown = recentSearch.filter(({ type }) => filterTypes.includes(type))
  // Checked after filtering, so that the heading and its button also go when there are entries,
  // but none of the wanted kinds.
  if (shown.length === 0) return null
  // Chips are keyed by id, since two tokens can share a symbol and thus a text. What is picked is
  // the full text, even where the chip shows a shortened address, because a shortened one couldn't
  // be searched for.
  return (
    <YStack pb="$5">
      <SectionHeader title={formatMessage({ id: ETranslations.market_search_recent })} minHeight={44}>
        <Button
          variant="tertiary"
          size="small"
          mr="$-2"
          onPress={() => actions.current.clearAllRecentSearch()}
        >
          {formatMessage({ id: ETranslations.global_clear })}
        </Button>
      </SectionHeader>
      <XStack flexWrap="wrap" gap="$2" px="$5">
        {shown.map((item) => (
          <XStack
            key={item.id}
            role="button"
            alignItems="center"
            height="$9"
            minWidth={44}
            maxWidth="100%"
            px="$3"
            borderRadius="$full"
            bg="$bgStrong"
            hitSlop={{ top: 4, bottom: 4 }}
            {...listItemPressStyle}
            onPress={() => onPick(item.text)}
          >
            <SizableText size="$bodyMdMedium" numberOfLines={1} userSelect="none">
              {shorten(item)}
            </SizableText>
          </XStack>
        ))}
      </XStack>
    </YStack>
  )
}
