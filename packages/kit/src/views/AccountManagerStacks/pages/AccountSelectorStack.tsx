/*
 * Renders a placeholder page titled Accounts, without logic of its own.
 */
import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AccountSelectorStack() {
  return <PlaceholderPage title="Accounts" />
}
