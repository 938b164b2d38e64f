import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function BackupWalletReminder() {
  return <PlaceholderPage title="Back up wallet" />
}
