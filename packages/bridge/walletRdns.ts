/** Under this name the wallet announces itself to sites. */
export const walletRdns = 'example.kelvra.wallet'
