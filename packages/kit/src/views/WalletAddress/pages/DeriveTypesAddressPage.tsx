import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function DeriveTypesAddressPage() {
  return <PlaceholderPage title="Address types" />
}
