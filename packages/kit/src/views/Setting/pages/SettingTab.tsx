import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SettingTab() {
  return <PlaceholderPage title="Settings" />
}
