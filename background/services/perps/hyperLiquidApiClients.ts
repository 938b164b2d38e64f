import { memoize } from '@shared/helpers/memoize'
import { createPerpsInfoClient } from './createPerpsClients'

/** Asks the exchange what needs no signature. */
export const hyperLiquidApiClients = { getInfoClient: memoize(createPerpsInfoClient) }
