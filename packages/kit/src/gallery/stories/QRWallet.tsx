/*
 * Tries out wallets that talk through QR codes: reading keys from a scanned code, sending a
 * payment, clearing stored keys and showing a request as a code. The buttons pass the active home
 * account or wallet to background services, while the request is built and shown here without
 * them.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { Button, Dialog, SizableText, TextArea, YStack } from '@components/index'
import { useHomeAccountIds } from '@kit/hooks/homeAccount/useHomeAccountIds'
import { useScanAirGapUr } from '@kit/hooks/scanQrCode/useScanAirGapUr'
import { AirGapCode } from '@kit/provider/Container/airGap/AirGapCode'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DemoButton } from '../DemoButton'

const { serviceDemo, serviceQrWallet } = backgroundApiProxy

/**
 * The scan has to finish first, since its result is what the service reads. If it rejects,
 * readDeviceKeys isn't called.
 */
function QRWalletGalleryImportAccount() {
  const scan = useScanAirGapUr()
  return (
    <DemoButton
      title="Read keys that a device shows"
      run={async () => serviceQrWallet.readDeviceKeys(await scan())}
    />
  )
}

function QRWalletGallerySignTx() {
  const ids = useHomeAccountIds()
  return <DemoButton title="Sign and send a tiny payment" run={() => serviceDemo.demoSend(ids)} />
}

/**
 * A starting text for the editor below. The path has coin type 60 and account 0, which is the
 * first Ethereum account under BIP 44.
 */
const sampleRequest = {
  method: 'getMultiAccounts',
  params: [{ chain: 'ETH', paths: [{ path: "m/44'/60'/0'" }] }],
}

/** Any request, as a device would see it. */
function CustomAppRequestDeviceQR() {
  // The function form runs on the first render only, so the sample isn't formatted again on each
  // keystroke.
  const [text, setText] = useState(() => JSON.stringify(sampleRequest, undefined, 2))
  const show = () => {
    // The text is encoded as it was typed and never parsed, so a malformed request can be shown as
    // well.
    const ur = { type: 'kelvra-app-call-device', cbor: bytesHelpers.utf8ToBytes(text) }
    Dialog.show({ title: 'Request', showFooter: false, renderContent: <AirGapCode ur={ur} /> })
  }
  return (
    <YStack gap="$2">
      <TextArea aria-label="Request" numberOfLines={8} value={text} onChangeText={setText} />
      <Button onPress={show}>Show the request as a code</Button>
    </YStack>
  )
}

function QRWalletGalleryDemo() {
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Empty as long as no wallet is active, which the label shows as none.
  const walletId = wallet?.id ?? ''
  return (
    <YStack gap="$2">
      <SizableText>Wallet: {walletId || 'none'}</SizableText>
      <DemoButton
        title="clear wallet airgap account keys"
        run={() => serviceDemo.clearQrWalletAirGapAccountKeys({ walletId })}
      />
      <QRWalletGalleryImportAccount />
      <QRWalletGallerySignTx />
      <CustomAppRequestDeviceQR />
    </YStack>
  )
}

/**
 * The provider has to enclose the demo, because the hooks inside read the active account from its
 * context.
 */
const Demo = () => (
  <HomeAccountSelectorProviderMirror>
    <QRWalletGalleryDemo />
  </HomeAccountSelectorProviderMirror>
)

export default function QRWalletGallery() {
  return (
    <Layout
      getFilePath={() => 'packages/kit/src/gallery/stories/QRWallet.tsx'}
      description="--"
      suggestions={['--']}
      boundaryConditions={['--']}
      elements={[{ title: '--', element: Demo }]}
    />
  )
}
