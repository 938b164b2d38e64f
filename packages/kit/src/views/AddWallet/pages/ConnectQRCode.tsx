import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ConnectQRCodePage } from '../components/ConnectQRCode/ConnectQRCodePage'

/** The wallet that is made here is then selected on the home page. */
export default function ConnectQRCode() {
  return (
    <HomeAccountSelectorProviderMirror>
      <ConnectQRCodePage />
    </HomeAccountSelectorProviderMirror>
  )
}
