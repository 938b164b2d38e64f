import type { createWalletConnectProvider } from './createWalletConnectProvider'

type Provider = Awaited<ReturnType<typeof createWalletConnectProvider>>

/** The wallet that isn't in this window. */
const walletConnectId = 'org.walletconnect'

const icon =
  'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 36 36"%3E%3Crect width="36" height="36" rx="10" fill="%233b6cd4"/%3E%3Cpath d="M15 21l6-6M17 12l2-2a5 5 0 017 7l-2 2M19 24l-2 2a5 5 0 01-7-7l2-2" fill="none" stroke="%23fff" stroke-width="2.6" stroke-linecap="round"/%3E%3C/svg%3E'

/** Whoever connected this way is connected still after a reload. */
const mark = 'walletConnect'

/** Puts it up beside the wallets that announce themselves. Its library loads when it is first used. */
export function announceWalletConnect({ showLink }: { showLink: (link: string) => void }): void {
  let loading: Promise<Provider> | undefined
  const start = async () => {
    const { createWalletConnectProvider: create } = await import('./createWalletConnectProvider')
    const provider = await create({ showLink })
    // Not before: at each start the library takes everything out of this store.
    localStorage.setItem(mark, 'used')
    return provider
  }
  const load = () => (loading ??= start())
  const provider = {
    request: async (request: Parameters<Provider['request']>[0]) => {
      const isKnown = loading || localStorage.getItem(mark)
      if (!isKnown && request.method !== 'eth_requestAccounts') return []
      return (await load()).request(request)
    },
    on: (...args: Parameters<Provider['on']>) => void load().then(({ on }) => on(...args)),
    removeListener: (...args: Parameters<Provider['removeListener']>) =>
      void load().then(({ removeListener }) => removeListener(...args)),
  }
  const info = { uuid: crypto.randomUUID(), name: 'WalletConnect', icon, rdns: walletConnectId }
  const announce = () => {
    const detail = Object.freeze({ info, provider })
    window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }))
  }
  window.addEventListener('eip6963:requestProvider', announce)
  announce()
}
