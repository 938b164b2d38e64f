/** In ledgers, of which there is one every four seconds. */
export const LIFETIME = 50
