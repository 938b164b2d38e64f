/*
 * Limits the IP table to the native apps by one flag.
 */
import { platformEnv } from '@shared/platformEnv/platformEnv'

export const isSupportIpTablePlatform = (): boolean => platformEnv.isNative
