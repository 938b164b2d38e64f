import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function TokenManagerModalContainer() {
  return <PlaceholderPage title="Manage tokens" />
}
