import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SendConfirmContainerWithProvider() {
  return <PlaceholderPage title="Confirm" />
}
