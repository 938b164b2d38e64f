/** Names the app to WalletConnect peers and to air-gap devices. */
export const WALLET_CONNECT_CLIENT_NAME = 'Kelvra Wallet'

/** The account selector's slots of a WalletConnect connection begin here, apart from those of the in-app browser. */
export const WalletConnectAccountSelectorNumStartAt = 1000
