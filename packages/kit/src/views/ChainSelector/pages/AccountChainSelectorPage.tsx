/*
 * Renders a placeholder page titled Networks and nothing else.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AccountChainSelectorPage() {
  return <PlaceholderPage title="Networks" />
}
