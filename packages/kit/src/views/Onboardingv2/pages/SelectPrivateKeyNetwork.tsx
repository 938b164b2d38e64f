import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function SelectPrivateKeyNetwork() {
  return <PlaceholderPage title="Select network" />
}
