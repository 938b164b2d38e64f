import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function MessageConfirm() {
  return <PlaceholderPage title="Sign message" />
}
