import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function HistoryDetails() {
  return <PlaceholderPage title="Transaction" />
}
