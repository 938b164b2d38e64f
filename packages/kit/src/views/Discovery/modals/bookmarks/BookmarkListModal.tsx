import { useState } from 'react'
import { useIntl } from 'react-intl'
import type { BrowserBookmark } from '@background/dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { ActionList, Button, Empty, IconButton, ListView, Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { SiteRow } from '@kit/components/SiteRow/SiteRow'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { ETranslations } from '@shared/locale/ETranslations'
import { withBrowserProvider } from '../../hooks/withBrowserProvider'
import { showRenameBookmark } from './showRenameBookmark'
import { SortableRows } from './SortableRows'
import { useBookmarks } from './useBookmarks'

const keyOf = ({ url }: BrowserBookmark) => url

/** The bookmarks, in the user's own order. */
function BookmarkListModal() {
  const { formatMessage } = useIntl()
  const openSite = useWebSiteHandler()
  const { bookmarks, isLoading, run, move, remove, rename } = useBookmarks()
  const [isSorting, setIsSorting] = useState(false)

  const showOptions = (bookmark: BrowserBookmark) =>
    ActionList.show({
      title: bookmark.title,
      items: [
        {
          icon: 'PencilOutline',
          label: formatMessage({ id: ETranslations.explore_rename }),
          testID: 'action-list-item-rename',
          onPress: () => showRenameBookmark(bookmark, (title) => rename(bookmark, title)),
        },
        {
          icon: 'DeleteOutline',
          label: formatMessage({ id: ETranslations.explore_remove_bookmark }),
          testID: 'action-list-item-remove-bookmark',
          destructive: true,
          onPress: () => remove(bookmark),
        },
      ],
    })

  const renderItem = ({ item }: { item: BrowserBookmark }) => {
    const name = item.title || item.url
    return (
      <SiteRow
        {...item}
        testID="bookmark-item"
        onPress={isSorting ? undefined : () => openSite({ webSite: { ...item, title: name } })}
      >
        {isSorting ? (
          <IconButton
            variant="tertiary"
            icon="DragOutline"
            title={formatMessage({ id: ETranslations.explore_move_bookmark }, { name })}
            dataSet={{ sortHandle: 'true' }}
            touchAction="none"
            cursor="grab"
            mr="$-1.5"
          />
        ) : (
          <ListItem.IconButton
            icon="DotHorOutline"
            title={formatMessage({ id: ETranslations.explore_options })}
            testID="bookmark-item-options"
            onPress={() => showOptions(item)}
          />
        )}
      </SiteRow>
    )
  }
  const canSort = (bookmarks?.length ?? 0) > 1
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.explore_bookmarks })}
        headerRight={() =>
          canSort && (
            <Button
              variant="tertiary"
              size="small"
              testID="bookmark-edit"
              onPress={() => setIsSorting(!isSorting)}
            >
              {formatMessage({ id: isSorting ? ETranslations.global_done : ETranslations.global_edit })}
            </Button>
          )
        }
      />
      <Page.Body>
        {bookmarks ? (
          <SortableRows onMoved={move}>
            <ListView
              flex={1}
              data={bookmarks}
              renderItem={renderItem}
              keyExtractor={keyOf}
              estimatedItemSize={64}
              showsVerticalScrollIndicator={false}
              ListEmptyComponent={
                <Empty
                  icon="StarOutline"
                  title={formatMessage({ id: ETranslations.explore_no_bookmarks })}
                  description={formatMessage({ id: ETranslations.explore_no_bookmarks_desc })}
                />
              }
            />
          </SortableRows>
        ) : (
          <PageLoading isLoading={isLoading} onRetry={run} />
        )}
      </Page.Body>
    </Page>
  )
}

export default withBrowserProvider(BookmarkListModal)
