/*
 * Wraps the device details in the home account selector's provider, so that they can read its
 * state.
 */
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { DeviceDetailsModalCmp } from '../details/DeviceDetailsModalCmp'

export default function DeviceDetailsModal() {
  return (
    <HomeAccountSelectorProviderMirror>
      <DeviceDetailsModalCmp />
    </HomeAccountSelectorProviderMirror>
  )
}
