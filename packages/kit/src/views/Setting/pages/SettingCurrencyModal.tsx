import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SettingCurrencyModal() {
  return <PlaceholderPage title="Currency" />
}
