import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SettingListSubModal() {
  return <PlaceholderPage title="Settings" />
}
