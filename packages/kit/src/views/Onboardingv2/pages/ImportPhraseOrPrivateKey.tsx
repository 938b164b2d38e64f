/*
 * Shows a placeholder under a fixed title and reads no params.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ImportPhraseOrPrivateKey() {
  return <PlaceholderPage title="Import wallet" />
}
