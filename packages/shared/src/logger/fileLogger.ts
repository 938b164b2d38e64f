import { platform } from '@platform/index'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { createFileLogger } from './createFileLogger'

export const fileLogger = createFileLogger({
  ...platform,
  isNativeAndroid: platformEnv.isNativeAndroid,
})
