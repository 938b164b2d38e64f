import { drawSign } from '../../pictures'
import { nameSimulated } from '../nameSimulated'

export const fiatProvider = {
  name: nameSimulated('provider'),
  logoURI: drawSign({
    colour: '#33616b',
    lines: 'M9 15h30v18H9zM24 20a4 4 0 1 0 0 8 4 4 0 0 0 0-8M14 20v8M34 20v8',
  }),
}

/** Whose coins are traded: chains that pay out from funds of their own. */
export const tradedNetworkIds = ['evm--31337', 'sol--localnet']

export const providerPath = '/simulated-provider/order'

/** In coins. Solana refuses to open an account for less. */
export const leastAmount = 0.001
export const mostAmount = 1000
