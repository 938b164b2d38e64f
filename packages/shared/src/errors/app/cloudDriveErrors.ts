import { ETranslations } from '@shared/locale/ETranslations'
import { defineAppError } from './defineAppError'

/** Whether the drive did what was asked isn't known. */
export class CloudDriveUnreachable extends defineAppError({
  message: 'CloudDriveUnreachable',
  key: ETranslations.backup_drive_unreachable,
}) {}

export class CloudDriveSignInEnded extends defineAppError({
  message: 'CloudDriveSignInEnded',
  key: ETranslations.backup_drive_sign_in_ended,
}) {}

/** `reason` is the drive's own text. */
export class CloudDriveRefused extends defineAppError({
  message: 'CloudDriveRefused',
  key: ETranslations.backup_drive_refused,
}) {}

/** The drive took it, and doesn't give it back. */
export class CloudDriveLostFile extends defineAppError({
  message: 'CloudDriveLostFile',
  key: ETranslations.backup_write_to_cloud_failed,
}) {}
