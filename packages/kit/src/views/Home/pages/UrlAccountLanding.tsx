/*
 * Renders `UrlAccountPage` for the route whose path carries network and address.
 */
import { UrlAccountPage } from '../urlAccount/UrlAccountPage'

export default function UrlAccountLanding() {
  return <UrlAccountPage />
}
