/** In sompi. An output below it makes a transaction heavier than the network's nodes take. */
export const DUST_AMOUNT = 20_000_000
