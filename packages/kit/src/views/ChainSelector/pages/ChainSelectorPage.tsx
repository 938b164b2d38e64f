/*
 * Renders a placeholder page titled Networks and nothing else.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ChainSelectorPage() {
  return <PlaceholderPage title="Networks" />
}
