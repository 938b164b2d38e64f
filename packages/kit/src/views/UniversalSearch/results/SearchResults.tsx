/*
 * Shows an answer of the search as tabs by kind with a list below. Which tabs there are follows
 * from the answer, while the tab that the user wants is held by the caller and only read and set
 * here. Kinds that went unanswered are reported in both outcomes, with results and without. Rows
 * are left to `ResultItem`, which passes a press on to `onOpen`.
 */
import { useIntl } from 'react-intl'
import { Button, Empty, SectionHeader, SectionList, Stack, Tabs } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { UniversalSearchAnswer, UniversalSearchItem } from '@shared/types/universalSearch'
import { ResultItem } from '../items/ResultItem'
import { kindTitles } from './kindTitles'
import { listResultSections, type ResultTab } from './listResultSections'
import { NotSearched } from './NotSearched'

type SearchResultsProps = {
  answer: UniversalSearchAnswer
  /** Shows all kinds where nothing of this one was found. */
  wantedTab: ResultTab
  setWantedTab: (tab: ResultTab) => void
  onOpen: (item: UniversalSearchItem) => unknown
  onRetry: () => Promise<void>
}

/** What was found, by kinds. */
export function SearchResults({ answer, wantedTab, setWantedTab, onOpen, onRetry }: SearchResultsProps) {
  const { found, unanswered } = answer
  const { formatMessage } = useIntl()
  // Kinds without results get no tab: sections for addresses and sites give 'all' and those two. A
  // length of 1 therefore means that nothing was found.
  const tabs: ResultTab[] = ['all', ...listResultSections(found, 'all').map(({ key }) => key)]
  // Falls back without changing `wantedTab`. Someone on the sites tab sees all kinds while an
  // answer has no sites, and is back on sites as soon as one has them.
  const tab = tabs.includes(wantedTab) ? wantedTab : 'all'
  const titleOf = (name: ResultTab) =>
    formatMessage({ id: name === 'all' ? ETranslations.global_all : kindTitles[name] })

  // Built once for both returns, because an answer can be incomplete whether or not it has
  // results.
  const notSearched = <NotSearched kinds={unanswered} onRetry={onRetry} />
  if (tabs.length === 1) {
    return (
      <>
        {notSearched}
        <Empty
          flex={1}
          icon="SearchOutline"
          title={formatMessage({ id: ETranslations.global_no_results })}
          description={formatMessage({ id: ETranslations.global_search_no_results_desc })}
        />
      </>
    )
  }
  // The tab bar hands back a plain name, so it is looked up in `tabs` to get a `ResultTab` without
  // a cast. The list's key contains the tab, so a change of tab mounts a new list that starts at
  // the top. Headings appear only under 'all', where a kind that `hasMore` gets a button leading
  // to its own tab; within a single kind the tab already says what is listed.
  return (
    <>
      <Tabs.TabBar
        scrollable
        tabNames={tabs}
        focusedTab={tab}
        onTabPress={(name) => setWantedTab(tabs.find((each) => each === name) ?? 'all')}
        containerStyle={{ flexShrink: 0 }}
        renderItem={({ name, onPress, ...item }) => (
          <Tabs.TabBarItem
            {...item}
            name={titleOf(tabs.find((each) => each === name) ?? 'all')}
            onPress={() => onPress?.(name)}
          />
        )}
      />
      {notSearched}
      <SectionList
        key={`search-results-${tab}`}
        flex={1}
        keyboardShouldPersistTaps="handled"
        stickySectionHeadersEnabled
        sections={listResultSections(found, tab)}
        renderSectionHeader={({ section }) =>
          tab === 'all' && (
            <SectionHeader title={titleOf(section.key)} minHeight={44}>
              {section.hasMore && (
                <Button variant="tertiary" size="small" mr="$-2" onPress={() => setWantedTab(section.key)}>
                  {formatMessage({ id: ETranslations.explore_see_all })}
                </Button>
              )}
            </SectionHeader>
          )
        }
        renderItem={({ item }) => <ResultItem item={item} onOpen={onOpen} />}
        ListFooterComponent={<Stack height="$5" />}
      />
    </>
  )
}
