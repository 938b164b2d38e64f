/*
 * Shows a placeholder page titled "Select token" and nothing else.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function TokenSelectorModal() {
  return <PlaceholderPage title="Select token" />
}
