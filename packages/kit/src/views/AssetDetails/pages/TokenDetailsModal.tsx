import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function TokenDetailsModal() {
  return <PlaceholderPage title="Token" />
}
