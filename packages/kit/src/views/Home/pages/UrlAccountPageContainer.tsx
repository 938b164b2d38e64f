import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function UrlAccountPageContainer() {
  return <PlaceholderPage title="Account" />
}
