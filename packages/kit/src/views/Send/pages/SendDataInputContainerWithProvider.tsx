import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SendDataInputContainerWithProvider() {
  return <PlaceholderPage title="Send" />
}
