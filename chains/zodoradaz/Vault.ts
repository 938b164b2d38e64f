import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { BuildAccountAddressDetailParams } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import type { KeyringMap } from '../base/VaultBase'
import { Keyring } from './Keyring'

/** Stands for all networks of an account, so that services can ask it for settings and read its history. */
export class Vault extends VaultBase {
  override readonly keyringMap: KeyringMap = {
    hd: Keyring,
    hw: Keyring,
    qr: Keyring,
    imported: Keyring,
    watching: Keyring,
    external: undefined,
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
