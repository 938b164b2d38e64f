import { NotImplemented } from '@shared/errors'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import { KeyringWithoutKeys } from '../base/keyrings/KeyringWithoutKeys'
import type { BuildAccountAddressDetailParams } from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { VaultWithoutPayments } from '../base/VaultWithoutPayments'

/** Stands for all networks of an account, so that services can ask it for settings and read its history. */
export class Vault extends VaultWithoutPayments {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringWithoutKeys,
    hw: KeyringWithoutKeys,
    qr: KeyringWithoutKeys,
    imported: KeyringWithoutKeys,
    watching: KeyringWithoutKeys,
    external: undefined,
  }

  /** No address belongs to all networks. */
  override async validateAddress(): Promise<never> {
    throw new NotImplemented()
  }

  /** The account's address stands for one on each network. */
  override async buildAccountAddressDetail({
    networkId,
    account: { address },
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    return {
      networkId,
      address,
      displayAddress: address,
      normalizedAddress: address,
      baseAddress: address,
      isValid: true,
      allowEmptyAddress: true,
    }
  }
}
