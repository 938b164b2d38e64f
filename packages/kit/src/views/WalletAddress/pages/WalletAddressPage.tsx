import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function WalletAddressPage() {
  return <PlaceholderPage title="Addresses" />
}
