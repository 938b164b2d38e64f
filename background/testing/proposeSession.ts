import UniversalProvider from '@walletconnect/universal-provider'
import type { BackgroundApi } from '../api/BackgroundApi'

type Namespaces = NonNullable<Parameters<UniversalProvider['connect']>[0]['optionalNamespaces']>

/** A site elsewhere that wants to connect. As today's sites do it, everything is optional. */
export async function proposeSession({
  relayUrl,
  url,
  optionalNamespaces,
  isOlder = false,
}: {
  relayUrl: string
  url: string
  optionalNamespaces: Namespaces
  /** Its client then requires what it wants. */
  isOlder?: boolean
}) {
  const site = await UniversalProvider.init({
    relayUrl,
    projectId: 'local',
    logger: 'silent',
    telemetryEnabled: false,
    metadata: { name: 'A site', description: '', url, icons: [] },
    customStoragePrefix: crypto.randomUUID(),
  })
  const { crypto: messages } = site.client?.core ?? {}
  if (isOlder && messages) {
    const encode = messages.encode.bind(messages)
    messages.encode = (topic, message, options) => {
      const isProposal = 'method' in message && message.method === 'wc_sessionPropose'
      const required = { requiredNamespaces: optionalNamespaces, optionalNamespaces: {} }
      const sent = isProposal ? { ...message, params: { ...message.params, ...required } } : message
      return encode(topic, sent, options)
    }
  }
  const link = new Promise<string>((resolve) => site.once('display_uri', resolve))
  const session = site.connect({ optionalNamespaces })
  session.catch(() => undefined)
  return { site, link: await link, session }
}

/** As if the app was closed. */
export async function stopWalletSide({ serviceWalletConnect }: BackgroundApi): Promise<void> {
  const { walletSide } = serviceWalletConnect
  if (!walletSide.web3Wallet) return
  walletSide.unregisterEvents()
  await walletSide.web3Wallet.core.relayer.transportClose()
  walletSide.web3Wallet.core.heartbeat.stop()
}
