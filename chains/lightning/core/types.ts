import type { EncryptedCredential } from '@secret/index'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { CoreApiCredentials, CoreChainApi } from '../../base/core/types'

export interface LightningCoreChainApi extends CoreChainApi {
  /** Proves an account to the Lightning service, by the key of its address. Hex. */
  signApiMessage(params: {
    msgPayload: Record<string, unknown>
    password: string
    address: string
    /** Of the Bitcoin account. */
    path: string
    hdCredential: EncryptedCredential
    isTestnet: boolean
  }): Promise<string>
  /** The address that logs in at a service, with a key that no other service sees. */
  lnurlAuth(params: {
    lnurlDetail: LnurlDetails
    password: string
    credentials: CoreApiCredentials
  }): Promise<string>
}
