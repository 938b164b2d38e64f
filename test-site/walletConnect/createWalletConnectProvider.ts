/*
 * Makes a WalletConnect session look like a wallet's provider in the page. The session and one
 * chain id are its state: accounts, chain and disconnecting are dealt with from these, while other
 * requests travel to the wallet over the relay. News from the wallet passes through `refresh` and
 * `moveTo`, which tell listeners only of real changes.
 */
import { SignClient } from '@walletconnect/sign-client'
import { testChainId } from '../connection/chains'

type Listener = (news: unknown) => void
type Request = { method: string; params?: unknown }

/** The device host, which serves this site, passes the sealed messages on. */
const relayUrl = `${location.origin.replace(/^http/, 'ws')}/wallet-connect/relay`

/** Offered as most sites do it: with more chain families than a wallet may have. */
const optionalNamespaces = {
  eip155: {
    chains: [`eip155:${testChainId}`, 'eip155:1', 'eip155:10', 'eip155:137'],
    methods: [
      'eth_sendTransaction',
      'personal_sign',
      'eth_signTypedData_v4',
      'wallet_switchEthereumChain',
      // This site has no node of its own.
      'eth_blockNumber',
      'eth_getBalance',
      'eth_getBlockByNumber',
      'eth_getTransactionByHash',
      'eth_getTransactionReceipt',
    ],
    events: ['accountsChanged', 'chainChanged'],
  },
  solana: {
    chains: ['solana:5eykt4UsFv8P8NJdTREpY1vzqKqZKvdp'],
    methods: ['solana_signMessage'],
    events: [],
  },
  bip122: {
    chains: ['bip122:000000000019d6689c085ae165831e93'],
    methods: ['signMessage'],
    events: [],
  },
}

/** A wallet at the other end of a session, as EIP-1193 has it. */
export async function createWalletConnectProvider({ showLink }: { showLink: (link: string) => void }) {
  const client = await SignClient.init({
    relayUrl,
    projectId: 'local',
    telemetryEnabled: false,
    logger: 'silent',
    metadata: { name: 'Test site', description: 'Tries a wallet out', url: location.origin, icons: [] },
  })
  // Nobody outside knows this site. To ask would take 5 s each time.
  client.core.verify.register = async () => undefined

  // By event name. In a set, a listener added twice is told once.
  const listeners: Partial<Record<string, Set<Listener>>> = {}
  const tell = (event: string, news: unknown) => {
    for (const listener of listeners[event] ?? []) listener(news)
  }
  // The library keeps sessions across a reload. The last in its list is taken up again, if there
  // is one.
  let session = client.session.getAll().at(-1)
  // Not read from the session, so after a reload it is the test chain until the wallet says
  // otherwise.
  let chainId = testChainId

  // Accounts are written as family, chain and address. On chain 31337, "eip155:31337:0xab" gives
  // "0xab", while "eip155:1:0xab" is left out. Without a session the list is empty.
  const listAccounts = () =>
    (session?.namespaces.eip155?.accounts ?? [])
      .map((account) => account.split(':'))
      .filter(([, reference]) => reference === String(chainId))
      .map(([, , address]) => address)
  const moveTo = (next: number) => {
    if (next === chainId) return
    chainId = next
    tell('chainChanged', `0x${next.toString(16)}`)
  }
  const refresh = ({ topic }: { topic: string }) => {
    if (topic !== session?.topic) return
    // Taken before the session is read again, to compare with after. A session that is no longer
    // found becomes undefined, so its accounts are gone and listeners get an empty list.
    const before = listAccounts().join()
    session = client.session.getAll().find((one) => one.topic === topic)
    if (listAccounts().join() !== before) tell('accountsChanged', listAccounts())
  }
  client.on('session_update', refresh)
  client.on('session_delete', refresh)
  client.on('session_expire', refresh)
  client.on('session_event', ({ topic, params: { event } }) => {
    // `Number` takes 1, "1" and "0x1" alike.
    if (topic === session?.topic && event.name === 'chainChanged') moveTo(Number(event.data))
  })

  const connect = async () => {
    // The link has to be shown before waiting for the approval, since the wallet can't approve
    // until it has been given the link.
    const { uri, approval } = await client.connect({ optionalNamespaces })
    if (uri) showLink(uri)
    try {
      session = await approval()
    } finally {
      // Runs after a refusal too, so that a used link doesn't stay on show.
      showLink('')
    }
  }
  const disconnect = async () => {
    if (!session) return
    const { topic } = session
    // Forgotten and told first, so the site is disconnected even if the message to the wallet is
    // slow or fails. The topic is set aside for that message.
    session = undefined
    tell('accountsChanged', [])
    await client.disconnect({ topic, reason: { code: 6000, message: 'User disconnected.' } })
  }

  const request = async ({ method, params }: Request): Promise<unknown> => {
    switch (method) {
      case 'eth_requestAccounts':
        // With a session at hand the accounts come at once, without a new link.
        if (!session) await connect()
        return listAccounts()
      case 'eth_accounts':
        return listAccounts()
      case 'eth_chainId':
        return `0x${chainId.toString(16)}`
      case 'wallet_revokePermissions':
        await disconnect()
        return null
      default:
        // `describeFailure` has a sentence for this code.
        if (!session) throw Object.assign(new Error('Not connected'), { code: 4900 })
        return client.request({
          topic: session.topic,
          chainId: `eip155:${chainId}`,
          request: { method, params },
        })
    }
  }
  return {
    request,
    // Uses no `this`, because `announceWalletConnect` takes `on` and `removeListener` off the
    // object before calling them.
    on: (event: string, listener: Listener) => void (listeners[event] ??= new Set()).add(listener),
    removeListener: (event: string, listener: Listener) => void listeners[event]?.delete(listener),
  }
}
