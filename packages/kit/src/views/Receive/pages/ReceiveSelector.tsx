import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ReceiveSelector() {
  return <PlaceholderPage title="Receive" />
}
