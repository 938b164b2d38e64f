import { NotAvailable } from '@platform/ports/NotAvailable'
import type { IRelayer, ISignClient } from '@walletconnect/types'
import { hasPublicRelay, sharedOptions, WALLET_CONNECT_CLIENT_META } from './clientOptions'
import { createClientStorage } from './createClientStorage'
import type { WalletConnectSide } from './createClientStorage'

type Connecting = { connect: (url?: string) => Promise<void> }

/**
 * All messages that wait for a connection share one. Else each opens its own, and these take one another for lost and open
 * more, without end.
 */
function connectOnce({ core }: ISignClient): void {
  const relayer = core.relayer as IRelayer & Connecting
  const connect = relayer.connect.bind(relayer)
  let running: Promise<void> | undefined
  relayer.connect = (url) => (running ??= connect(url).finally(() => (running = undefined)))
}

/** Goes on with the sessions of earlier runs. Each side has one client: two would answer the same messages. */
export async function createSignClient({
  side,
  relayUrl = sharedOptions.relayUrl,
}: {
  side: WalletConnectSide
  relayUrl?: string
}): Promise<ISignClient> {
  const [{ SignClient }, storage] = await Promise.all([
    import('@walletconnect/sign-client'),
    createClientStorage({ side }),
  ])
  const client = await SignClient.init({
    ...sharedOptions,
    relayUrl,
    metadata: WALLET_CONNECT_CLIENT_META,
    customStoragePrefix: side,
    storage,
    // Else a question to the user would hold up all other sites.
    signConfig: { disableRequestQueue: true },
  })
  connectOnce(client)
  const { verify } = client.core
  // A page would frame a server for every message, and wait 5 s for it.
  verify.register = async () => undefined
  // Nobody outside knows the sites of this computer.
  if (!hasPublicRelay) verify.resolve = () => Promise.reject(new NotAvailable({ facility: 'Verify' }))
  return client
}
