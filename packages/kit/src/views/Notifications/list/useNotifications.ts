import { useMemo, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useNotificationsAtom, useNotificationsReadedAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'
import type { ReceivedNotification } from '@shared/types/notification'

/** `age` is a text such as "2 minutes ago". */
export type ListedNotification = ReceivedNotification & { age: string }

/** All over again: a message that came meanwhile moves the others from page to page. */
async function loadPages(count: number) {
  const found = new Map<string, ListedNotification>()
  let cursor: string | undefined
  for (let page = 0; page < count; page += 1) {
    const { data, next } = await backgroundApiProxy.serviceNotification.fetchNotifications({ cursor })
    for (const notification of data) {
      const age = formatDistanceStrict(notification.createdAt, Date.now(), true)
      found.set(notification.msgId, { ...notification, age })
    }
    cursor = next
    if (!next) break
  }
  return { notifications: [...found.values()], hasMore: Boolean(cursor) }
}

/** The newest notifications, and more of them on demand. Stays up to date while the page is open. */
export function useNotifications() {
  const [{ lastReceivedTime }] = useNotificationsAtom()
  const [readMessages, setReadMessages] = useNotificationsReadedAtom()
  const [pageCount, setPageCount] = useState(1)
  const { result, isLoading, run } = usePromiseResult(
    () => loadPages(pageCount),
    [pageCount, lastReceivedTime],
    { watchLoading: true, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  const notifications = useMemo(
    () =>
      result?.notifications.map((notification) =>
        readMessages[notification.msgId] ? { ...notification, isRead: true } : notification,
      ),
    [result, readMessages],
  )
  return {
    notifications,
    isFailed: !result && isLoading === false,
    retry: run,
    loadMore: () => {
      if (result?.hasMore && !isLoading) setPageCount(pageCount + 1)
    },
    clearUnread: () => {
      const read = (result?.notifications ?? []).map(({ msgId }) => [msgId, true as const])
      setReadMessages((current) => ({ ...current, ...Object.fromEntries(read) }))
    },
  }
}
