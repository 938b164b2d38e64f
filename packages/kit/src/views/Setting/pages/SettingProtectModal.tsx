import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SettingProtectModal() {
  return <PlaceholderPage title="Protection" />
}
