/*
 * Returns the enum value equal to the text; anything else, such as "prompt", becomes default.
 */
import { ENotificationPermission } from '@shared/enums/notification'

export const convertWebPermissionToEnum = (permission: string): ENotificationPermission =>
  Object.values(ENotificationPermission).find((name) => name === permission) ??
  ENotificationPermission.default
