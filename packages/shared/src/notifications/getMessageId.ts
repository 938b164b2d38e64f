/*
 * Prefers the id in params; an empty one counts as missing.
 */
import type { NotificationMessage } from '@shared/types/notification'

export const getMessageId = ({ extras }: NotificationMessage): string | undefined =>
  extras?.params?.msgId || extras?.msgId
