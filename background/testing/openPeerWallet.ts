/*
 * Plays the wallet at the other end of a WalletConnect session, signing with keys that hold coins
 * on a local node. Session proposals are approved at once, and each request is recorded and then
 * passed to a handler that tests may replace.
 */
import { SignClient } from '@walletconnect/sign-client'
import type { SignClientTypes } from '@walletconnect/types'
import { parseEther, toQuantity, Wallet } from 'ethers'
import type { JsonRpcProvider } from 'ethers'

export const peerChain = 'eip155:31337'

type Outcome = { result: unknown } | { error: { code: number; message: string } }
type Asked = SignClientTypes.EventArguments['session_request']

/** Another wallet with two keys, whose user does what the test says. */
export async function openPeerWallet({ relayUrl, node }: { relayUrl: string; node: JsonRpcProvider }) {
  // The random prefix keeps the stored sessions of several clients in one process apart.
  const client = await SignClient.init({
    relayUrl,
    projectId: 'local',
    logger: 'silent',
    telemetryEnabled: false,
    metadata: { name: 'Fox', description: '', url: 'https://fox.example', icons: [] },
    customStoragePrefix: crypto.randomUUID(),
  })
  const keys = [Wallet.createRandom(node), Wallet.createRandom(node)]
  for (const { address } of keys)
    await node.send('anvil_setBalance', [address, toQuantity(parseEther('100'))])
  const asked: Asked[] = []
  const buildNamespaces = (addresses: string[]) => ({
    eip155: {
      accounts: addresses.map((address) => `${peerChain}:${address}`),
      methods: ['eth_sendTransaction', 'personal_sign'],
      events: ['accountsChanged', 'chainChanged'],
    },
  })
  const answer = async ({ params: { request } }: Asked): Promise<unknown> => {
    const [first] = request.params
    // The address is the second parameter of personal_sign, after the message, but a field of the
    // transaction otherwise.
    const from = request.method === 'personal_sign' ? request.params[1] : first.from
    const key = keys.find(({ address }) => address.toLowerCase() === from.toLowerCase())
    // The message comes as hexadecimal text and is signed as bytes: 0x6869 is signed as "hi".
    if (request.method === 'personal_sign') return key?.signMessage(Buffer.from(first.slice(2), 'hex'))
    const { to, value, nonce } = first
    return (await key?.sendTransaction({ to, value, nonce: Number(nonce) }))?.hash
  }
  const peer = {
    client,
    addresses: keys.map(({ address }) => address),
    asked,
    buildNamespaces,
    // Looked up on the peer at each request, so a test can put its own in place. Giving undefined
    // leaves the request unanswered, and an error outcome plays a refusal.
    onRequest: async (request: Asked): Promise<Outcome | undefined> => ({ result: await answer(request) }),
  }
  // The addresses are read when a proposal arrives, so a change to them counts for later sessions.
  client.on(
    'session_proposal',
    ({ id }) => void client.approve({ id, namespaces: buildNamespaces(peer.addresses) }),
  )
  client.on('session_request', async (request) => {
    // Recorded before the handler runs, so a test also sees requests that stay unanswered.
    asked.push(request)
    const { id, topic } = request
    const outcome = await peer.onRequest(request)
    if (outcome) await client.respond({ topic, response: { id, jsonrpc: '2.0', ...outcome } })
  })
  return peer
}
export type PeerWallet = Awaited<ReturnType<typeof openPeerWallet>>
