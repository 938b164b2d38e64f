import type { KeyboardTypeOptions } from 'react-native'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** `visible` is for a password that can be read on the screen. */
export function getPasswordKeyboardType(visible = false): KeyboardTypeOptions {
  if (platformEnv.isNativeIOS) return 'ascii-capable'
  return platformEnv.isNativeAndroid && visible ? 'visible-password' : 'default'
}
