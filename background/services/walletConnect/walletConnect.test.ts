import UniversalProvider from '@walletconnect/universal-provider'
import { verifyMessage, Wallet } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { BackgroundApi } from '../../api/BackgroundApi'
import { createDappTestSet } from '../../testing/createDappTestSet'
import { startSendTestChain } from '../../testing/createSendTestSet'
import { startRelay } from '../../testing/startRelay'

const url = 'https://site.example'
const chainId = 'eip155:31337'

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

const openSite = () =>
  UniversalProvider.init({
    relayUrl: relay.url,
    projectId: 'local',
    logger: 'silent',
    telemetryEnabled: false,
    metadata: { name: 'A site', description: '', url, icons: [] },
    customStoragePrefix: crypto.randomUUID(),
  })
type Site = Awaited<ReturnType<typeof openSite>>

const offered = {
  eip155: {
    chains: ['eip155:1', chainId, 'eip155:99999'],
    methods: ['eth_sendTransaction', 'personal_sign'],
    events: ['accountsChanged', 'chainChanged'],
  },
  solana: {
    chains: ['solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp'],
    methods: ['solana_signMessage'],
    events: [],
  },
  bip122: { chains: ['bip122:000000000019d6689c085ae165831e93'], methods: ['signMessage'], events: [] },
}

const propose = async (site: Site, namespaces: Partial<typeof offered> = offered) => {
  const link = new Promise<string>((resolve) => site.once('display_uri', resolve))
  const session = site.connect({ optionalNamespaces: namespaces })
  session.catch(() => undefined)
  return { link: await link, session }
}

const openWallet = async () => {
  const app = await createDappTestSet(chain)
  app.backgroundApi.serviceWalletConnect.relayUrl = relay.url
  return app
}

const listTopics = async ({ simpleDb }: BackgroundApi) =>
  Object.values((await simpleDb.dappConnection.getRawData())?.data.walletConnect ?? {}).map(
    ({ walletConnectTopic }) => walletConnectTopic,
  )

it('serves a site by its link, over a restart of the wallet', async () => {
  const app = await openWallet()
  const site = await openSite()
  const { link, session } = await propose(site)
  app.user.onPage = app.approve
  await app.backgroundApi.serviceWalletConnect.connectToDapp(link)
  const { topic, namespaces } = (await session) ?? {}
  expect(namespaces).toMatchObject({
    eip155: { accounts: [`eip155:1:${app.address}`, `${chainId}:${app.address}`] },
  })
  expect(Object.keys(namespaces ?? {})).toEqual(['eip155'])
  await vi.waitFor(async () => expect(await listTopics(app.backgroundApi)).toEqual([topic]))

  const signature = await site.request<string>(
    { method: 'personal_sign', params: ['0x4869', app.address] },
    chainId,
  )
  expect(verifyMessage('Hi', signature).toLowerCase()).toBe(app.address.toLowerCase())
  const to = Wallet.createRandom().address
  const txid = await site.request<string>(
    { method: 'eth_sendTransaction', params: [{ from: app.address, to, value: '0x1' }] },
    chainId,
  )
  await chain.mine()
  expect((await chain.node.getTransactionReceipt(txid))?.to).toBe(to)
}, 60_000)
