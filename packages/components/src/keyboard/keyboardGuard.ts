import { platform } from '@platform/index'
import { createKeyboardGuard } from './createKeyboardGuard'

export const keyboardGuard = createKeyboardGuard(platform.webView)
