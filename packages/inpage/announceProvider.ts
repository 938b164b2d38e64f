import type { EthereumProvider } from './createEthereumProvider'

const icon = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 64 64"><rect width="64" height="64" rx="16" fill="#1f6f5c"/><path d="M20 16v32M44 16 26 32l18 16" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/></svg>',
)}`

/** EIP-6963: sites find the wallet beside others, whichever of the two is there first. */
export function announceProvider({ provider, id }: { provider: EthereumProvider; id: string }): void {
  // The fourth kind of such ids is the random one.
  const uuid = id.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, '$1-$2-4$3-a$4-$5')
  const info = Object.freeze({ uuid, name: 'Kelvra', icon, rdns: 'example.kelvra.wallet' })
  const detail = Object.freeze({ info, provider })
  const announce = () => window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }))
  window.addEventListener('eip6963:requestProvider', announce)
  announce()
}
