/*
 * Shows a placeholder page titled "Select network" and nothing else.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AggregateTokenSelectorWithProvider() {
  return <PlaceholderPage title="Select network" />
}
