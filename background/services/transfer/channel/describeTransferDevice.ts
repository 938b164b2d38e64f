/*
 * Collects what this device tells the other one about itself; a name that is missing or empty
 * becomes 'Unknown Device', and a missing version or build number becomes an empty text.
 */
import type { TransferDevice } from '@shared/endpoints/transferRooms'
import { deviceInfo } from '@shared/platformEnv/deviceInfo'
import { headerPlatform } from '@shared/platformEnv/headerPlatform'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** By what the user tells the two devices apart. */
export async function describeTransferDevice(): Promise<TransferDevice> {
  const { displayName } = await deviceInfo.getDeviceInfo()
  return {
    appPlatformName: displayName || 'Unknown Device',
    appVersion: platformEnv.version || '',
    appBuildNumber: platformEnv.buildNumber || '',
    appPlatform: headerPlatform,
    appDeviceName: platformEnv.appFullName,
  }
}
