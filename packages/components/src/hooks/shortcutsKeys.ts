import { platform } from '@platform/index'

const isApple = /mac|ios/i.test(platform.device.facts.osName ?? '')

/** The signs of keys, as the keyboards of the system have them. */
export const shortcutsKeys = {
  CmdOrCtrl: isApple ? '⌘' : 'Ctrl',
  Alt: isApple ? '⌥' : 'Alt',
  Shift: '⇧',
}
