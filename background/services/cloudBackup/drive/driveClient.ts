import { platform } from '@platform/index'
import { CLOUD_DRIVE_URL } from '@shared/constants/buildSettings'
import { createDriveClient } from './createDriveClient'

/** For both kinds of backup: they share the user's drive. */
export const driveClient = createDriveClient({ platform, rootUrl: CLOUD_DRIVE_URL })
