import type { SignClientTypes } from '@walletconnect/types'

/** Where the site says that it is; empty if that is no web address. */
export function readPeerOrigin({ url }: SignClientTypes.Metadata): string {
  const { protocol, origin } = URL.canParse(url) ? new URL(url) : {}
  return origin && (protocol === 'https:' || protocol === 'http:') ? origin : ''
}
