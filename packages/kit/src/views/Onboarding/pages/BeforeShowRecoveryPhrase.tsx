/*
 * Shows a placeholder page titled "Recovery phrase" for this route.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function BeforeShowRecoveryPhrase() {
  return <PlaceholderPage title="Recovery phrase" />
}
