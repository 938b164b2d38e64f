/*
 * Pairs the app with a second wallet over WalletConnect and lets that one answer the payments:
 * first with a refusal, then with a payment after a pause, until it disconnects. Page and peer
 * meet at a relay under the app's own address. `peer.onRequest` is swapped between the steps, and
 * its first value is kept in `pay` to do the real work later.
 */
import { walletConnectRelayPath } from '@platform/ports/hostProtocol'
import { JsonRpcProvider } from 'ethers'
import { expect, test } from 'vitest'
import { openPeerWallet } from '../../background/testing/openPeerWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })
/**
 * A cache timeout of -1 turns off the reuse of answers, so each read shows the chain as it is now.
 */
const node = new JsonRpcProvider(chain.url, 31_337, { staticNetwork: true, cacheTimeout: -1 })

test('an account of a wallet elsewhere pays there, unless that one refuses or has disconnected', async () => {
  const { page } = await openPhone({ url: app.url, permissions: ['clipboard-read', 'clipboard-write'] })
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  const see = (text: string | RegExp) => page.getByText(text).last().waitFor()
  // Only the first `http` is replaced, so `https` would become `wss` as well.
  const relayUrl = app.url.replace('http', 'ws') + walletConnectRelayPath
  const peer = await openPeerWallet({ relayUrl, node })

  await press('Get started')
  await press(/^Add an existing wallet/)
  await press(/^Connect external wallet/)
  await press('WalletConnect')
  // All phones of a browser share it, and the link of a try before would do, too.
  await page.evaluate(() => navigator.clipboard.writeText(''))
  await press('Copy')
  const readLink = () => page.evaluate(() => navigator.clipboard.readText())
  // Copying takes a moment. The clipboard was emptied before, so a link found now is the one of
  // this try.
  await expect.poll(readLink).toMatch(/^wc:/)
  await peer.client.pair({ uri: await readLink() })
  await see('Fox 1')

  const pay = peer.onRequest
  peer.onRequest = async () => ({ error: { code: 5000, message: 'User rejected.' } })
  await fillInSend(page, { amount: '0.1' })
  await press('Next')
  await see('-0.1 ETH')
  await press('Confirm')
  await see('Fox has refused.')

  let goOn = (): void => undefined
  const decision = new Promise<void>((resolve) => (goOn = resolve))
  // Holds the request until `goOn` is called. Without that, the payment could be over before the
  // waiting notice is seen.
  peer.onRequest = async (request) => {
    await decision
    return pay(request)
  }
  await press('Confirm')
  await see('Confirm in your wallet to go on')
  goOn()
  await see('Transaction ID')
  // The sender has to be the peer's address, which shows that the other wallet's account paid.
  expect(
    await node.getTransaction(await node.getBlock(1).then((block) => block?.transactions[0] ?? '')),
  ).toMatchObject({
    from: peer.addresses[0],
    to: friend,
  })

  const [session] = peer.client.session.getAll()
  // The notice may be over before the other side hears that its word has arrived.
  await Promise.all([
    see('Fox is no longer connected'),
    peer.client.disconnect({ topic: session.topic, reason: { code: 6000, message: '' } }),
  ])
  await peer.client.core.relayer.transportClose()
  node.destroy()
})
