import { useDialogInstance } from '@components/index'
import { useWhenLeft } from './useWhenLeft'

/** For dialogs that go on with what the passcode has opened. */
export function useCloseDialogWhenLeft(): void {
  const dialog = useDialogInstance()
  useWhenLeft(() => void dialog.close())
}
