/*
 * Shows a placeholder under a fixed title and reads no params.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function CreateOrImportWallet() {
  return <PlaceholderPage title="Create or import wallet" />
}
