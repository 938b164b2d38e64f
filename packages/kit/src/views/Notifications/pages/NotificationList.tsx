/*
 * Puts the notification page together from the data of `useNotifications`: the account limit
 * warning, an alert when the shown messages are out of date, and the list or what stands in its
 * place. `notifications` is undefined until there is an answer or messages kept from the last
 * visit, and an empty array when there are none. The header's callback clears the unread marks
 * that the rows show.
 */
import { useIntl } from 'react-intl'
import { Empty, ListView, Page, Stack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { ETranslations } from '@shared/locale/ETranslations'
import { HeaderRight } from '../list/HeaderRight'
import { MaxAccountLimitWarning } from '../list/MaxAccountLimitWarning'
import { NotificationListSkeleton } from '../list/NotificationListSkeleton'
import { NotificationRow } from '../list/NotificationRow'
import { useNotifications, type ListedNotification } from '../list/useNotifications'

/**
 * Outside the component, so the list gets the same function on each render.
 */
const renderItem = ({ item }: { item: ListedNotification }) => <NotificationRow notification={item} />

/** What the app was told, the newest first. */
export default function NotificationList() {
  const { formatMessage } = useIntl()
  const { notifications, hasFailed, isOld, loadMore, clearUnread, retry } = useNotifications()
  const renderEmpty = () => {
    // An empty array is truthy, so this branch means that it is known there are no messages;
    // undefined goes on to the branches below.
    if (notifications) {
      return (
        // On a small screen, it would reach over the warning above it.
        <Stack flex={1} overflow="auto">
          <Empty
            flexGrow={1}
            icon="BellOutline"
            title={formatMessage({ id: ETranslations.notifications_empty_title })}
            description={formatMessage({ id: ETranslations.notifications_empty_desc })}
          />
        </Stack>
      )
    }
    // Nothing known and no failure yet: the skeleton shows while the first answer is awaited.
    if (!hasFailed) {
      return (
        <UntilAnswered flex={1} onRetry={retry}>
          <NotificationListSkeleton />
        </UntilAnswered>
      )
    }
    // Reached only if loading failed with nothing to fall back on. With messages from the last
    // visit, the list stays and the alert above it offers the retry.
    const title = formatMessage({ id: ETranslations.global_an_error_occurred })
    return <EmptyLoadFailure flex={1} title={title} onRetry={retry} />
  }
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.notifications_title })}
        headerRight={() => <HeaderRight onClearUnread={clearUnread} />}
      />
      <Page.Body>
        <MaxAccountLimitWarning />
        {notifications && isOld && (
          <RetryAlert
            fullBleed
            title={formatMessage({ id: ETranslations.notifications_newer_missing })}
            asksAgain={hasFailed}
            onRetry={retry}
          />
        )}
        {notifications?.length ? (
          <ListView
            flex={1}
            data={notifications}
            keyExtractor={({ msgId }) => msgId}
            renderItem={renderItem}
            estimatedItemSize={68}
            contentContainerStyle={{ pb: 20 }}
            onEndReached={loadMore}
          />
        ) : (
          renderEmpty()
        )}
      </Page.Body>
    </Page>
  )
}
