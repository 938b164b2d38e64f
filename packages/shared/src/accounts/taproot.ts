/** By BIP-86. */
export const isTaprootPath = (path: string): boolean => path.startsWith("m/86'/")

/** Version 1 of the segregated witness, on the main network and on the test networks. */
export const isTaprootAddress = (address: string): boolean => /^(bc|tb|bcrt)1p/i.test(address)
