import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function UrlAccountLanding() {
  return <PlaceholderPage title="Account" />
}
