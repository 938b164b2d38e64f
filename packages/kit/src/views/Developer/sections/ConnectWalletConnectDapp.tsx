/*
 * Takes a pasted WalletConnect URI and hands it to the background service to connect.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, TextArea } from '@components/index'
import { PartContainer } from './PartContainer'

export function ConnectWalletConnectDapp() {
  const [uri, setUri] = useState('')
  const connect = async () => {
    if (!uri) return
    await backgroundApiProxy.walletConnect.connectToDapp(uri)
    // Reached only once the connection call has resolved; if it rejects, the text stays in the
    // field for another try.
    setUri('')
  }
  return (
    <PartContainer title="WalletConnect connect to Dapp">
      <TextArea
        aria-label="Link"
        placeholder="walletconnect dapp qrcode uri"
        value={uri}
        onChangeText={setUri}
      />
      <Button onPress={connect}>Connect</Button>
    </PartContainer>
  )
}
