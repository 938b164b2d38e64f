/*
 * Takes one account of a page wallet from connecting through a payment to three refused ones, on a
 * local test chain. The fake wallet reads its mutable state at each request, so the test changes
 * what the wallet shares by assigning to state, and tells the app by emitting an event. The
 * methods it was asked for are kept in order, which shows whether a payment got through to it. The
 * steps build on each other: account, network and kept address carry over.
 */
import { EventEmitter } from 'node:events'
import { Wallet } from 'ethers'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import {
  createSendTestSet,
  networkId,
  prepareEvmPayment,
  startSendTestChain,
} from '../../testing/createSendTestSet'

let chain: Awaited<ReturnType<typeof startSendTestChain>>
beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
afterEach(() => vi.unstubAllGlobals())

/** What another program of the browser puts into the page. */
async function openPageWallet() {
  const window = new EventTarget()
  // The wallet is announced through this window, so the stub must stand before anything connects.
  vi.stubGlobal('window', window)
  const keys = [Wallet.createRandom(chain.node), Wallet.createRandom(chain.node)]
  for (const { address } of keys) await chain.node.send('anvil_setBalance', [address, '0x56bc75e2d63100000'])
  // The wallet starts on chain 1 while the payment belongs on 31337, so paying has to switch it
  // first.
  const state = { addresses: keys.map(({ address }) => address), chainId: 1, knownChainIds: [1, 31_337] }
  const asked: string[] = []
  const events = new EventEmitter()
  const request = async ({
    method,
    params: [first] = [],
  }: {
    method: string
    params?: Record<string, string>[]
  }) => {
    asked.push(method)
    if (method === 'eth_accounts' || method === 'eth_requestAccounts') return state.addresses
    if (method === 'eth_chainId') return `0x${state.chainId.toString(16)}`
    if (method === 'wallet_switchEthereumChain') {
      const chainId = Number(first?.chainId)
      if (!state.knownChainIds.includes(chainId))
        throw Object.assign(new Error('Unknown chain'), { code: 4902 })
      state.chainId = chainId
      return null
    }
    if (method !== 'eth_sendTransaction') throw Object.assign(new Error('Unknown method'), { code: 4200 })
    // Sends to the test chain whatever state.chainId says, which is why the test checks chainId on
    // its own.
    const key = keys.find(({ address }) => address.toLowerCase() === first?.from?.toLowerCase())
    return (await key?.sendTransaction({ to: first?.to, value: first?.value }))?.hash
  }
  const provider = Object.assign(events, { request })
  const info = { uuid: crypto.randomUUID(), name: 'Fox', icon: 'data:image/svg+xml,', rdns: 'example.fox' }
  // Announces within the request itself, so whoever already listens has the provider as soon as
  // the request returns.
  window.addEventListener('eip6963:requestProvider', () =>
    window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail: { info, provider } })),
  )
  return { info, state, asked, emit: (name: string, data: unknown) => void events.emit(name, data) }
}

it('pays with a wallet of the same page, on the right network', async () => {
  const { backgroundApi, ...app } = await createSendTestSet(chain)
  const { serviceAccount, serviceDappSide, serviceSend } = backgroundApi
  const wallet = await openPageWallet()
  const { info, state } = wallet
  const [first, second] = state.addresses
  const connectResult = await serviceDappSide.connectExternalWallet({
    connectionInfo: { evmEIP6963: { info } },
  })
  const [{ id: accountId }] = (await serviceAccount.addExternalAccount({ connectResult })).accounts
  const account = { ...app.account, accountId }
  const prepare = () =>
    prepareEvmPayment({ backgroundApi, account, to: Wallet.createRandom().address, amount: '1' })
  const readAccount = () => serviceAccount.getAccount(account)
  expect(await readAccount()).toMatchObject({ name: 'Fox 1', address: first, createAtNetwork: 'evm--1' })

  const [paid] = await serviceSend.batchSignAndSendTransaction(await prepare())
  expect(state.chainId).toBe(31_337)
  expect(await chain.node.getTransaction(paid?.signedTx.txid ?? '')).toMatchObject({ from: first })

  wallet.emit('chainChanged', '0x7a69')
  await vi.waitFor(async () => expect((await readAccount()).createAtNetwork).toBe(networkId))
  // The account is at the first address, which is now missing from the list: it gets appended
  // after the second, at index 1, and stays the account's address.
  state.addresses = [second]
  wallet.emit('accountsChanged', state.addresses)
  await vi.waitFor(async () =>
    expect((await readAccount()).connectedAddresses?.evm).toBe(`${second},${first}`),
  )
  expect((await readAccount()).address).toBe(first)

  const payment = await prepare()
  // The payment that went through is on record too. Once that is cleared, the last check proves
  // that none of the three failures got as far as eth_sendTransaction.
  wallet.asked.length = 0
  const pay = () => serviceSend.batchSignAndSendTransaction(payment)
  await expect(pay()).rejects.toThrow('doesn’t hold this address')
  state.addresses = []
  await expect(pay()).rejects.toThrow('Fox is no longer connected')
  state.addresses = [first]
  // The address is back, so only the network can stop the payment: the wallet is on 1 and answers
  // a switch to 31337 with 4902.
  Object.assign(state, { chainId: 1, knownChainIds: [1] })
  await expect(pay()).rejects.toThrow('hasn’t approved this network')
  expect(wallet.asked).not.toContain('eth_sendTransaction')
}, 60_000)
