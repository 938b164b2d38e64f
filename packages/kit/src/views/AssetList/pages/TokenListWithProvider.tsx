import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function TokenListWithProvider() {
  return <PlaceholderPage title="Tokens" />
}
