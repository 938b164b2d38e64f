import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'

/** To a wallet that will only be known once its user has scanned the link. */
export const newWalletConnection = (impl = ''): ExternalWalletConnectionInfo => ({
  walletConnect: {
    impl,
    isNewConnection: true,
    topic: '',
    peerMeta: { name: '', icons: [], description: '', url: '' },
  },
})
