/*
 * Shows a placeholder page titled "Select wallet" for this route.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ManualBackupSelectWalletPage() {
  return <PlaceholderPage title="Select wallet" />
}
