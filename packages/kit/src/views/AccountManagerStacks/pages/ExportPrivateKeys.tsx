import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ExportPrivateKeys() {
  return <PlaceholderPage title="Export key" />
}
