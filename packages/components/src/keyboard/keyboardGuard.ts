import { platform } from '@platform/index'
import { createKeyboardGuard } from './createKeyboardGuard'

export const keyboardGuard = createKeyboardGuard({
  standStill: () => platform.webView.run('standStill', undefined),
  goOn: () => platform.webView.run('goOn', undefined),
})
