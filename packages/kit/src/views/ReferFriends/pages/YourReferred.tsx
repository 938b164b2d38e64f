/*
 * Shows the referred list within the home account selector, with no currency context around it.
 */
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { YourReferredPageWrapper } from '../referred/YourReferredPageWrapper'

/** Whom the member's invitations have reached. */
export default function YourReferred() {
  return (
    <HomeAccountSelectorProviderMirror>
      <YourReferredPageWrapper />
    </HomeAccountSelectorProviderMirror>
  )
}
