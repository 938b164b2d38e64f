import { platformEnv } from '@shared/platformEnv/platformEnv'

/** Within the home's tabs, where the natural height would be none. */
export const emptyHeight = platformEnv.isNativeAndroid ? 300 : undefined
