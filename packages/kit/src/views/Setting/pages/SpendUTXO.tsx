import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SpendUTXO() {
  return <PlaceholderPage title="Spend small coins" />
}
