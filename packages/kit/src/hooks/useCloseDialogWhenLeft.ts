import { useDialogInstance } from '@components/index'
import { useWhenLeft } from './useWhenLeft'

/** For dialogs that hold a secret, or let whoever is there take the wallets over. */
export function useCloseDialogWhenLeft(): void {
  const dialog = useDialogInstance()
  useWhenLeft(() => void dialog.close())
}
