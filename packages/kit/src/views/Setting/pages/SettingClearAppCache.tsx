import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SettingClearAppCache() {
  return <PlaceholderPage title="Clear cache" />
}
