import { looksLikePrivateKey } from '@shared/helpers/looksLikePrivateKey'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { AddressValidation, BuildAccountAddressDetailParams } from './types'
import { VaultBase } from './VaultBase'

/** What is scanned or pasted is tried on all networks: a recovery phrase or a key must not get to the server. */
const mayBeAddress = (text: string): boolean => /^[a-z\d]+$/i.test(text) && !looksLikePrivateKey(text)

/** For chains whose addresses only the wallet server can read. */
export abstract class ServerAddressVaultBase extends VaultBase {
  private readonly askServer = memoize(
    async (text: string): Promise<AddressValidation> => {
      const { networkId, backgroundApi } = this
      const { data } = await backgroundApi.serviceValidator.serverValidateAddress({
        networkId,
        address: text,
      })
      const { isValid } = data.data
      const address = isValid ? text : ''
      return { isValid, normalizedAddress: address, displayAddress: address }
    },
    { max: 10, maxAge: getTimeDurationMs({ minute: 3 }) },
  )

  /** Fails while the server can't be asked. */
  override async validateAddress(address: string): Promise<AddressValidation> {
    if (!mayBeAddress(address)) return { isValid: false, normalizedAddress: '', displayAddress: '' }
    return this.askServer(address)
  }

  /** The server knows no other form, and may be silent. */
  override async normalizeAddress(address: string): Promise<string> {
    return address
  }

  /** The user's own addresses are known to be valid, or accounts would be gone while the server can't be asked. */
  override async buildAccountAddressDetail({
    networkId,
    account: { address },
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    return {
      networkId,
      address,
      baseAddress: address,
      normalizedAddress: address,
      displayAddress: address,
      isValid: true,
      allowEmptyAddress: false,
    }
  }
}
