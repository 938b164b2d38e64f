/*
 * Checks an unknown value field by field and returns the same object typed as a message, with any
 * further fields still on it.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { NotificationMessage } from '@shared/types/notification'

const isTextOrMissing = (value: unknown) => value === undefined || typeof value === 'string'

const isMessage = (value: Record<string, unknown>): value is NotificationMessage => {
  const { title, content, extras } = value
  if (typeof title !== 'string' || typeof content !== 'string') return false
  if (extras === undefined) return true
  if (!isPlainObject(extras)) return false
  const params = readFields(extras.params)
  // Each of these may be missing, but one of another type, such as a numeric msgId, rejects the
  // whole message.
  return [extras.msgId, extras.image, extras.payload, params.msgId, params.accountId].every(isTextOrMissing)
}

/** Nothing for what is no message. */
export const readNotificationMessage = (value: unknown): NotificationMessage | undefined =>
  isPlainObject(value) && isMessage(value) ? value : undefined
