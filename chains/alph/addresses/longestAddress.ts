/**
 * In letters: one that many keys share names each of them. The library reads an address in a time that grows with its
 * square.
 */
export const longestAddress = 2000
