/** In ALGO: the network takes no transaction for less. */
export const ALGO_TX_MIN_FEE = '0.001'
