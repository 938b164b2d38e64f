import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function ShowRecoveryPhrase() {
  return <PlaceholderPage title="Recovery phrase" />
}
