import { useShortcuts } from '@components/index'

/** There are no keyboard shortcuts on a phone, so none has to wait for its page to be in front. */
export const useShortcutsOnRouteFocused = useShortcuts
