import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ReceiveToken() {
  return <PlaceholderPage title="Receive" />
}
