import { useEffect, useMemo, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  useNotificationsAtom,
  useNotificationsReadedAtom,
  useNotificationsSeenAtom,
} from '@background/states/atoms'
import { useAnswer } from '@kit/hooks/useAnswer'
import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'
import type { ReceivedNotification } from '@shared/types/notification'

/** `age` is a text such as "2 minutes ago". */
export type ListedNotification = ReceivedNotification & { age: string }

const withAge = (notification: ReceivedNotification): ListedNotification => {
  const now = Date.now()
  // Clocks differ: nothing that has happened lies ahead.
  return { ...notification, age: formatDistanceStrict(Math.min(notification.createdAt, now - 1), now, true) }
}

/** All over again: a message that came meanwhile moves the others from page to page. */
async function loadPages(count: number) {
  const found = new Map<string, ReceivedNotification>()
  let cursor: string | undefined
  for (let page = 0; page < count; page += 1) {
    const { data, next } = await backgroundApiProxy.serviceNotification.fetchNotifications({ cursor })
    const known = found.size
    for (const notification of data) found.set(notification.msgId, notification)
    // After a page with nothing new there would be no end.
    cursor = found.size > known ? next : undefined
    if (!cursor) break
  }
  return { notifications: [...found.values()], hasMore: Boolean(cursor) }
}

/**
 * The newest notifications, and more of them on demand. Stays up to date while the page is open. What was there at the
 * last visit stands until there is an answer.
 */
export function useNotifications() {
  const [{ lastReceivedTime }] = useNotificationsAtom()
  const [readMessages, setReadMessages] = useNotificationsReadedAtom()
  const [seen, setSeen] = useNotificationsSeenAtom()
  const [pageCount, setPageCount] = useState(1)
  const { answer, hasFailed, isOld, isRefreshing, refresh } = useAnswer(
    () => loadPages(pageCount),
    [pageCount, lastReceivedTime],
    { revalidateOnFocus: true },
  )
  useEffect(() => {
    if (answer) void setSeen(answer.notifications)
  }, [answer, setSeen])
  const known = answer?.notifications ?? seen
  const notifications = useMemo(
    () =>
      known?.map((notification) => ({
        ...withAge(notification),
        ...(readMessages[notification.msgId] && { isRead: true }),
      })),
    [known, readMessages],
  )
  return {
    notifications,
    hasFailed,
    isOld,
    retry: refresh,
    loadMore: () => {
      if (answer?.hasMore && !isRefreshing) setPageCount(pageCount + 1)
    },
    clearUnread: () => {
      const read = (known ?? []).map(({ msgId }) => [msgId, true as const])
      setReadMessages((current) => ({ ...current, ...Object.fromEntries(read) }))
    },
  }
}
