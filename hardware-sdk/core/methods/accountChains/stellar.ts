/*
 * Gets Stellar addresses by naming the chain to PathAddressMethod.
 */
import { PathAddressMethod } from '../frame/PathAddressMethod'

export class StellarGetAddress extends PathAddressMethod {
  protected readonly chain = 'Stellar'
}
