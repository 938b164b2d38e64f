const kelvra = {}

/** Puts providers that have no name of their own among sites under the wallet's: `window.kelvra.btc`. */
export const offerAs = (providers: object): void => {
  Object.assign(window, { kelvra: Object.assign(kelvra, providers) })
}
