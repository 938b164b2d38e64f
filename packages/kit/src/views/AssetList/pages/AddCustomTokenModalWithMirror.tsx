import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AddCustomTokenModalWithMirror() {
  return <PlaceholderPage title="Add token" />
}
