import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function FinalizeWalletSetup() {
  return <PlaceholderPage title="Set up wallet" />
}
