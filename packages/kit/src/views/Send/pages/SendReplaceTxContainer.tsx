import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SendReplaceTxContainer() {
  return <PlaceholderPage title="Replace transaction" />
}
