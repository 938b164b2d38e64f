import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function AllNetworksManagerPage() {
  return <PlaceholderPage title="All networks" />
}
