import { walletConnectRelayPath } from '@platform/ports/hostProtocol'
import {
  WALLET_CONNECT_PROJECT_ID,
  WALLET_CONNECT_RELAY_URL,
  WEB_APP_URL,
} from '@shared/constants/buildSettings'
import { WALLET_CONNECT_CLIENT_NAME } from '@shared/constants/walletConnect'
import { KELVRA_APP_DEEP_LINK, WalletConnectUniversalLinkFull } from '@shared/links/deepLinks'
import type { SignClientTypes } from '@walletconnect/types'

/** The client's own messages name links, which hold keys. */
export const WALLET_CONNECT_LOGGER_LEVEL = 'silent'

/** What peers show of the app. */
export const WALLET_CONNECT_CLIENT_META: SignClientTypes.Metadata = {
  name: WALLET_CONNECT_CLIENT_NAME,
  description: 'A wallet for your own keys',
  url: WEB_APP_URL,
  icons: [`${WEB_APP_URL}/favicon.ico`],
  redirect: { native: KELVRA_APP_DEEP_LINK, universal: WalletConnectUniversalLinkFull },
}

/** Whether sites anywhere can reach the wallet. */
export const hasPublicRelay = Boolean(WALLET_CONNECT_RELAY_URL)

/** In a local start, the page's host has one of its own. */
function findRelayUrl(): string {
  if (hasPublicRelay || typeof location === 'undefined') return WALLET_CONNECT_RELAY_URL
  return `${location.origin.replace(/^http/, 'ws')}${walletConnectRelayPath}`
}

export const sharedOptions = {
  // The client refuses to start without one.
  projectId: WALLET_CONNECT_PROJECT_ID || 'local',
  relayUrl: findRelayUrl(),
  telemetryEnabled: false,
  logger: WALLET_CONNECT_LOGGER_LEVEL,
} satisfies SignClientTypes.Options
