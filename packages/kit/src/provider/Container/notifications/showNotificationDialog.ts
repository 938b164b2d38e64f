/*
 * Shows a message as a dialog once the app is unlocked, and passes its button's action on when the
 * user confirms. The payload is of unknown shape, so each field is checked before it's used.
 */
import { Dialog } from '@components/index'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { ENotificationPushMessageMode, ENotificationViewDialogActionType } from '@shared/enums/notification'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { parseNotificationPayload } from '@shared/notifications/parseNotificationPayload'

const modes = {
  [ENotificationViewDialogActionType.navigate]: ENotificationPushMessageMode.page,
  [ENotificationViewDialogActionType.openInApp]: ENotificationPushMessageMode.openInApp,
  [ENotificationViewDialogActionType.openInBrowser]: ENotificationPushMessageMode.openInBrowser,
}

const readText = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/** The message's own words: `title`, `description`, and a button, `action`, with `text`, `type` and `payload`. */
export async function showNotificationDialog({
  payload,
  accountId,
}: {
  payload: unknown
  accountId?: string
}): Promise<void> {
  if (!isPlainObject(payload)) return
  const title = readText(payload.title)
  const description = readText(payload.description)
  // One of the two is enough: with an empty title and the description 'Hi', the dialog has no
  // title but is still shown.
  if (!title && !description) return
  const action = readFields(payload.action)
  // A type that isn't in the enum becomes undefined. The dialog then has no cancel button, and
  // confirming it starts no action.
  const type = Object.values(ENotificationViewDialogActionType).find((name) => name === action.type)
  await whenAppUnlocked()
  Dialog.show({
    title,
    description,
    showCancelButton: type !== undefined,
    onConfirmText: readText(action.text),
    onConfirm: () => {
      const ignore = () => undefined
      if (type) parseNotificationPayload(modes[type], readText(action.payload), ignore, { accountId })
    },
  })
}
