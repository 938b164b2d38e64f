/*
 * Shows a placeholder under a fixed title and reads no params.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AddExistingWallet() {
  return <PlaceholderPage title="Add existing wallet" />
}
