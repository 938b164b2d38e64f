import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { DeriveTypesAddress } from '../deriveTypesAddress/DeriveTypesAddress'

/** The addresses of one account on one network, one for each way of deriving them. */
export default function DeriveTypesAddressPage() {
  return (
    <HomeAccountSelectorProviderMirror>
      <DeriveTypesAddress />
    </HomeAccountSelectorProviderMirror>
  )
}
