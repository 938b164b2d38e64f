/*
 * Plays the app against another wallet with a WalletConnect client of its own, over a relay and a
 * test chain that are started here. Chain and relay serve the whole run, while openConnected gives
 * a test its own app, peer and account. The peer answers through onRequest, which tests replace to
 * refuse, stay silent or answer oddly, and what it was asked is noted in its list. Much turns on
 * one difference: after a refusal nothing was paid, but after silence the same payment must not be
 * asked for again.
 */
import { verifyMessage, Wallet } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { WALLET_TYPE_EXTERNAL } from '@shared/constants/walletTypes'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { BackgroundApi } from '../../api/BackgroundApi'
import {
  createSendTestSet,
  networkId,
  prepareEvmPayment,
  startSendTestChain,
} from '../../testing/createSendTestSet'
import { openPeerWallet, peerChain } from '../../testing/openPeerWallet'
import type { PeerWallet } from '../../testing/openPeerWallet'
import { playSites } from '../../testing/playSites'
import { startRelay } from '../../testing/startRelay'

/**
 * Names no session yet; the real topic comes back in the connectionInfo of connectExternalWallet.
 */
const newConnection = { walletConnect: { impl: 'evm', topic: '', isNewConnection: true } }

let chain: Awaited<ReturnType<typeof startSendTestChain>>
let relay: Awaited<ReturnType<typeof startRelay>>
beforeAll(async () => {
  // Else all clients of this process are one.
  vi.stubEnv('DISABLE_GLOBAL_CORE', 'true')
  chain = await startSendTestChain()
  relay = await startRelay()
})
afterAll(async () => {
  await relay.stop()
  await chain.stop()
  vi.unstubAllEnvs()
})

async function connect({ backgroundApi, peer }: { backgroundApi: BackgroundApi; peer: PeerWallet }) {
  const { serviceAccount, serviceDappSide, serviceWalletConnect } = backgroundApi
  // Has to come before the client is first used, which reads the address once, when it is made.
  serviceWalletConnect.relayUrl = relay.url
  // Takes the place of the user who scans: the link meant for the window goes straight to the
  // peer.
  const scan = ({ uri }: { uri: string }) => peer.client.pair({ uri })
  appEventBus.on(EAppEventBusNames.WalletConnectOpenModal, scan)
  const connectResult = await serviceDappSide.connectExternalWallet({ connectionInfo: newConnection })
  // The event bus is shared by the tests, so a listener left on it would let this peer take up the
  // link of a later one.
  appEventBus.off(EAppEventBusNames.WalletConnectOpenModal, scan)
  // Connecting only opens the session; the account is stored with this second step.
  const { accounts } = await serviceAccount.addExternalAccount({ connectResult })
  const topic = connectResult.connectionInfo.walletConnect?.topic ?? ''
  return { account: { accountId: accounts[0]?.id ?? '', networkId }, topic }
}

async function openConnected() {
  const app = await createSendTestSet(chain)
  const peer = await openPeerWallet({ relayUrl: relay.url, node: chain.node })
  const connected = await connect({ ...app, peer })
  const { backgroundApi } = app
  // Each call makes a new payment. Tests that are about repeating send the same prepared one
  // again.
  const prepare = (to = Wallet.createRandom().address) =>
    prepareEvmPayment({ backgroundApi, account: connected.account, to, amount: '1' })
  const send = (payment: Awaited<ReturnType<typeof prepare>>) =>
    backgroundApi.serviceSend.batchSignAndSendTransaction(payment)
  const getAddress = async () => (await backgroundApi.serviceAccount.getAccount(connected.account)).address
  return { ...app, ...connected, peer, prepare, send, getAddress }
}

it('pays and signs in the other wallet, after a restart, too', async () => {
  const app = await openConnected()
  const { account, peer } = app
  const to = Wallet.createRandom().address
  const [paid] = await app.send(await app.prepare(to))
  await chain.mine()
  const txid = paid?.signedTx.txid ?? ''
  // Asks the chain and not the app, so that the payment is known to come from the peer's address.
  expect(await chain.node.getTransactionReceipt(txid)).toMatchObject({ from: peer.addresses[0], to })
  const [entry] = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  expect(entry?.decodedTx.txid).toBe(txid)

  // The new app has only what the first one stored, so it must find the session again without
  // connecting anew.
  const restarted = await app.startApp()
  restarted.serviceWalletConnect.relayUrl = relay.url
  const unsignedMessage = { type: EMessageTypesEth.PERSONAL_SIGN, message: 'Hi' }
  const signature = await restarted.serviceSend.signMessage({ ...account, unsignedMessage })
  expect(verifyMessage('Hi', signature)).toBe(peer.addresses[0])

  await restarted.serviceAccount.removeAccount({
    account: await restarted.serviceAccount.getDBAccount(account),
  })
  // The peer hears of the end over the relay, some time after the account is gone, so this has to
  // be polled.
  await vi.waitFor(() => expect(peer.client.session.length).toBe(0))
}, 60_000)

it('ends the session of a removed account with the next start, where the app was killed before', async () => {
  const { backgroundApi, account, peer, startApp } = await openConnected()
  // Goes past the service straight to the database, so the other wallet isn't told: the state that
  // a killed app leaves behind.
  await backgroundApi.localDb.removeAccount({ ...account, walletId: WALLET_TYPE_EXTERNAL })
  const { serviceWalletConnect } = await startApp()
  serviceWalletConnect.relayUrl = relay.url
  // With no account left, it is the stored session alone that gets the client made, and making it
  // ends the session.
  await serviceWalletConnect.resumeSessions()
  await vi.waitFor(() => expect(peer.client.session.length).toBe(0), 10_000)
}, 60_000)

it('stays at its address when the other wallet changes its list', async () => {
  const { topic, peer, ...app } = await openConnected()
  const [first, second] = peer.addresses
  const payment = await app.prepare()
  const share = async (addresses: string[]) => {
    // Listens before the update is sent, so the event can't be missed. Waiting for it means that
    // the app has dealt with the new list before the address is read.
    const updated = new Promise((resolve) => appEventBus.on(EAppEventBusNames.AccountUpdate, resolve))
    await peer.client.update({ topic, namespaces: peer.buildNamespaces(addresses) })
    await updated
  }
  // Only the order changes: the first address is now at place 1, and the account has to follow the
  // address, not the place.
  await share([second, first])
  expect(await app.getAddress()).toBe(first)
  // The address is no longer shared at all. The account still shows it and doesn't slip to the
  // other one, but a payment from it is turned down.
  await share([second])
  expect(await app.getAddress()).toBe(first)
  await expect(app.send(payment)).rejects.toThrow('doesn’t hold this address')

  // Its user goes to another account there.
  await share([second, first])
  // In lowercase, because the address has to be found whatever its case.
  const event = { name: 'accountsChanged', data: [second.toLowerCase()] }
  await peer.client.emit({ topic, chainId: peerChain, event })
  await vi.waitFor(async () => expect(await app.getAddress()).toBe(second))
  // The first address is shared again, but the payment was prepared for it and the account has
  // moved to the second.
  await expect(app.send(payment)).rejects.toThrow('doesn’t hold this address')
  // The payments were turned down within the app, so the other wallet never saw one.
  expect(peer.asked).toEqual([])
}, 60_000)

it('tells a refusal, which hasn’t paid, from silence, which may have', async () => {
  const { topic, peer, ...app } = await openConnected()
  const payment = await app.prepare()
  // The peer refuses with its own code 5000, while the caller gets 4001, the usual code of
  // Ethereum wallets for a refusal by the user.
  peer.onRequest = async () => ({ error: { code: 5000, message: 'User rejected.' } })
  await expect(app.send(payment)).rejects.toMatchObject({ message: 'Fox has refused.', code: 4001 })

  // The session ends while the request is open, so no answer can come any more, and whether it was
  // paid stays unknown.
  peer.onRequest = async () => {
    await peer.client.disconnect({ topic, reason: { code: 6000, message: '' } })
    return undefined
  }
  const inDoubt = 'Fox hasn’t answered and may have paid'
  await expect(app.send(payment)).rejects.toThrow(inDoubt)
  await expect(app.send(payment)).rejects.toThrow(inDoubt)
  // Three sends, but two requests: the refused one and the one left without an answer. The last
  // send was held back, as the payment was already in doubt.
  expect(peer.asked).toHaveLength(2)
  // A newly prepared payment was never asked for, so it gets the plain error about the connection.
  await expect(app.send(await app.prepare())).rejects.toThrow('Fox is no longer connected')
}, 60_000)

it('takes an answer that names no payment or signature for none', async () => {
  const { peer, account, ...app } = await openConnected()
  // The hash has the right form but sits in an object, where a plain text is expected, so it
  // doesn't count as a payment's id.
  peer.onRequest = async () => ({ result: { hash: `0x${'ab'.repeat(32)}` } })
  await expect(app.send(await app.prepare())).rejects.toThrow('may have paid')
  const unsignedMessage = { type: EMessageTypesEth.PERSONAL_SIGN, message: 'Hi' }
  // A signature pays nothing, so here an odd answer is a plain failure without talk of a possible
  // payment.
  await expect(app.backgroundApi.serviceSend.signMessage({ ...account, unsignedMessage })).rejects.toThrow(
    'Something went wrong',
  )
  expect(await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)).toEqual([])
}, 60_000)

it('lets a payment wait for which the other wallet took a later nonce than it was asked to', async () => {
  const { peer, account, ...app } = await openConnected()
  const [from] = peer.addresses
  // Lets the node send for the peer's address without its key, so that the test can choose the
  // nonces.
  await chain.node.send('anvil_impersonateAccount', [from])
  // One wei to itself; the gas, 0x5208, is 21000, the cost of a plain transfer.
  const pay = (nonce: string) =>
    chain.node.send('eth_sendTransaction', [{ from, to: from, value: '0x1', gas: '0x5208', nonce }])
  // Nonces 0 and 1 are still unused, so the chain can't take this payment with nonce 2 yet.
  peer.onRequest = async () => ({ result: await pay('0x2') })
  const [paid] = await app.send(await app.prepare())
  const { serviceHistory } = app.backgroundApi
  // The status is stored, so a refresh is forced before it is read.
  const look = async () => {
    await serviceHistory.fetchAccountHistory({ ...account, isManualRefresh: true })
    const entries = await serviceHistory.getAccountsLocalHistoryTxs(account)
    return entries.find(({ decodedTx }) => decodedTx.txid === paid?.signedTx.txid)?.decodedTx.status
  }
  // Another transaction now takes nonce 0. The app must not conclude from it that its own payment
  // was replaced: that one has nonce 2 and is still pending.
  await pay('0x0')
  await chain.mine()
  expect(await look()).toBe(EDecodedTxStatus.Pending)
  // Fills the last gap, so that the payment with nonce 2 can be mined, too.
  await pay('0x1')
  await chain.mine()
  await vi.waitFor(async () => expect(await look()).toBe(EDecodedTxStatus.Confirmed), 10_000)
}, 60_000)

it('gives a site what the other wallet paid, also when its page was closed, and never a refusal in doubt', async () => {
  const { backgroundApi, account, topic, peer } = await openConnected()
  const sites = await playSites({ backgroundApi, account })
  const [from] = peer.addresses
  const { ask } = sites.openSite('https://shop.example').openScope('ethereum')
  sites.user.onPage = sites.approve
  await ask({ method: 'eth_requestAccounts' })
  const pay = () => ask({ method: 'eth_sendTransaction', params: [{ from, to: from, value: '0x1' }] })

  const answer = peer.onRequest
  // Closes the page before the peer pays. The site must still get the id of the transaction,
  // although nobody looks at the page any more.
  peer.onRequest = async (request) => {
    const page = sites.opened.at(-1)
    if (page) sites.close(page)
    return answer(request)
  }
  const txid = await pay()
  await chain.mine()
  expect(await chain.node.getTransactionReceipt(String(txid))).toMatchObject({ from })

  peer.onRequest = async () => {
    await peer.client.disconnect({ topic, reason: { code: 6000, message: '' } })
    return undefined
  }
  // Approving fails once the payment is in doubt, and the page is then closed. To the site, this
  // closing must not look like a refusal, which would say that nothing was paid.
  sites.user.onPage = (page) => sites.approve(page).catch(() => sites.close(page))
  await expect(pay()).rejects.toThrow('may have paid')
  const [lastPage] = sites.opened.slice(-1)
  // Approving the same page once more must not send the payment a second time.
  await expect(sites.approve(lastPage)).rejects.toThrow('already confirmed')
}, 60_000)

it('hears after a restart what was paid meanwhile, and pays nothing twice until then', async () => {
  const { account, peer, ...app } = await openConnected()
  const payment = await app.prepare()
  const answer = peer.onRequest
  // The request arrives and is noted, but stays without an answer.
  peer.onRequest = async () => undefined
  void app.send(payment).catch(() => undefined)
  // The first app is cut off only after the request has arrived, so the answer can reach nobody
  // but the restarted one.
  await vi.waitFor(() => expect(peer.asked).toHaveLength(1))
  const client = await app.backgroundApi.serviceWalletConnect.dappSide.getSharedClient()
  await client.core.relayer.transportClose()

  const { serviceHistory, serviceSend, serviceWalletConnect } = await app.startApp()
  // Comes before the client is resumed, so the doubt has to be known from what the first app
  // stored.
  await expect(serviceSend.batchSignAndSendTransaction(payment)).rejects.toThrow('may have paid')
  serviceWalletConnect.relayUrl = relay.url
  await serviceWalletConnect.resumeSessions()

  // To refuse an equal payment says nothing of this one.
  const unsignedTxs = payment.unsignedTxs.map((unsignedTx) => ({ ...unsignedTx, uuid: 'another' }))
  const another = serviceSend.batchSignAndSendTransaction({ ...payment, unsignedTxs })
  // Marks the failure as handled, since it may come before the expectation below awaits it.
  another.catch(() => undefined)
  await vi.waitFor(() => expect(peer.client.getPendingSessionRequests()).toHaveLength(2), 10_000)
  // Sorted with the highest id first, which is the later request, the one for the equal payment.
  const [{ id, topic }] = peer.client.getPendingSessionRequests().toSorted((a, b) => b.id - a.id)
  const error = { code: 5000, message: 'User rejected.' }
  await peer.client.respond({ topic, response: { id, jsonrpc: '2.0', error } })
  await expect(another).rejects.toThrow('has refused')
  // The refusal belonged to the other request, so the first payment has to stay in doubt.
  await expect(serviceSend.batchSignAndSendTransaction(payment)).rejects.toThrow('may have paid')

  const [asked] = peer.asked
  // The peer's usual handler now really pays what was asked before the restart, and its outcome is
  // sent under the id of that first request.
  const outcome = (await answer(asked)) ?? { result: undefined }
  await peer.client.respond({ topic: asked.topic, response: { id: asked.id, jsonrpc: '2.0', ...outcome } })
  // Nobody awaits this request in the restarted app, so the answer has to get into the history by
  // way of the client's listener for late answers.
  await vi.waitFor(async () => {
    const [entry] = await serviceHistory.getAccountsLocalHistoryTxs(account)
    expect(await chain.node.getTransaction(entry?.decodedTx.txid ?? '')).toMatchObject({
      from: peer.addresses[0],
    })
  }, 10_000)
  // Sending the same payment again now gives back the one that was paid, without asking the other
  // wallet anew.
  expect(await serviceSend.batchSignAndSendTransaction(payment)).toHaveLength(1)
  expect(peer.asked).toHaveLength(1)
}, 60_000)
