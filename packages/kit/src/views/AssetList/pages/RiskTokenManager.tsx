import { PlaceholderPage } from '@kit/views/PlaceholderPage'

export default function RiskTokenManager() {
  return <PlaceholderPage title="Risky tokens" />
}
