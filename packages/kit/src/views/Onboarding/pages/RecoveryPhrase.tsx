/*
 * Shows a placeholder page titled "Recovery phrase" for this route.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function RecoveryPhrase() {
  return <PlaceholderPage title="Recovery phrase" />
}
