import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SettingAppAutoLockModal() {
  return <PlaceholderPage title="Auto-lock" />
}
