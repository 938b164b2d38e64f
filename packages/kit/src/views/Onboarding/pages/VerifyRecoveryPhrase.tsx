/*
 * Shows a placeholder page titled "Verify phrase" for this route.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function VerifyRecoveryPhrase() {
  return <PlaceholderPage title="Verify phrase" />
}
