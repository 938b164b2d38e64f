/*
 * Records, at error level in the local log, an address check that ended in an unknown error.
 */
import { BaseScene, BaseScope, devOnlyData, EScopeName, LogToLocal } from '../base'

class ValidationScene extends BaseScene {
  /**
   * The record is a list with fixed places: network, address, server error, local error. A missing
   * error keeps its place, so the local error stays fourth even without a server error. The errors
   * go through devOnlyData like the address, since an error text can quote the input.
   */
  @LogToLocal({ level: 'error' }) failWithUnknownError({
    networkId,
    address,
    serverError,
    localError,
  }: {
    networkId: string
    address: string
    serverError?: unknown
    localError?: unknown
  }) {
    // Into an address field people also paste keys.
    return [networkId, devOnlyData(address), devOnlyData(serverError), devOnlyData(localError)]
  }
}

export class AddressInputScope extends BaseScope {
  readonly scopeName = EScopeName.addressInput
  readonly validation = this.createScene('validation', ValidationScene)
}
