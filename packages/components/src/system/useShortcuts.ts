import type { EShortcutEvents } from '@shared/enums/shortcutEvents'

/** Keyboard shortcuts belong to the desktop app: on a phone there are none to listen to. */
export function useShortcuts(_event: EShortcutEvents, _handler: () => void): void {}
