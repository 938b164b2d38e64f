/*
 * Renders a placeholder page titled Add network and nothing else.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AddCustomNetwork() {
  return <PlaceholderPage title="Add network" />
}
