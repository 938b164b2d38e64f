import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function TxConfirm() {
  return <PlaceholderPage title="Confirm" />
}
