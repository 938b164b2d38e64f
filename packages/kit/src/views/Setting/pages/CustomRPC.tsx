import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function CustomRPC() {
  return <PlaceholderPage title="Custom nodes" />
}
