import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function HomePageContainer() {
  return <PlaceholderPage title="Kelvra" />
}
