/*
 * Renders the same `UrlAccountPage` for the route without a rewrite.
 */
import { UrlAccountPage } from '../urlAccount/UrlAccountPage'

export default function UrlAccountPageContainer() {
  return <UrlAccountPage />
}
