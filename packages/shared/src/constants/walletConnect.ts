/** Names the app to WalletConnect peers and to air-gap devices. */
export const WALLET_CONNECT_CLIENT_NAME = 'Kelvra Wallet'
