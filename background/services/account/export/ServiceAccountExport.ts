import { backgroundMethod } from '../../../api/backgroundMethod'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceAccountImported } from '../imported/ServiceAccountImported'
import { exportAccountKeysByType } from './exportAccountKeysByType'
import { exportAccountPublicKey } from './exportAccountPublicKey'
import { exportAccountSecretKey } from './exportAccountSecretKey'
import { getAllCredentials } from './getAllCredentials'
import { getCredentialDecrypt, getCredentialDecryptFromCredential } from './getCredentialDecrypt'
import { getExportedPrivateKeyOfImportedAccount } from './getExportedPrivateKeyOfImportedAccount'
import {
  getNetworkSupportedExportKeyTypes,
  hasTonImportedAccountMnemonic,
} from './getNetworkSupportedExportKeyTypes'

/** Reads secrets back out. */
export class ServiceAccountExport extends ServiceAccountImported {
  @backgroundMethod()
  getAllCredentials() {
    return getAllCredentials({ backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getCredentialDecrypt(args: DelegatedArgs<typeof getCredentialDecrypt>) {
    return getCredentialDecrypt({ ...args, backgroundApi: this.backgroundApi })
  }

  getCredentialDecryptFromCredential = getCredentialDecryptFromCredential

  @backgroundMethod()
  hasTonImportedAccountMnemonic(args: DelegatedArgs<typeof hasTonImportedAccountMnemonic>) {
    return hasTonImportedAccountMnemonic({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getNetworkSupportedExportKeyTypes(args: DelegatedArgs<typeof getNetworkSupportedExportKeyTypes>) {
    return getNetworkSupportedExportKeyTypes({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  exportAccountKeysByType(args: DelegatedArgs<typeof exportAccountKeysByType>) {
    return exportAccountKeysByType({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  exportAccountSecretKey(args: DelegatedArgs<typeof exportAccountSecretKey>) {
    return exportAccountSecretKey({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  exportAccountPublicKey(args: DelegatedArgs<typeof exportAccountPublicKey>) {
    return exportAccountPublicKey({ ...args, backgroundApi: this.backgroundApi })
  }

  getExportedPrivateKeyOfImportedAccount(args: DelegatedArgs<typeof getExportedPrivateKeyOfImportedAccount>) {
    return getExportedPrivateKeyOfImportedAccount({ ...args, backgroundApi: this.backgroundApi })
  }
}
