import type { DeviceParams } from '@shared/types/deviceParams'
import type { LnurlDetails } from '@shared/types/lnurlDetails'

type Secrets = { password: string; deviceParams?: DeviceParams }

/** What an account proves to the Lightning service. The path is the Bitcoin account's. */
export type ApiMessage = Secrets & { msgPayload: Record<string, unknown>; address: string; path: string }

/** What the keyrings of Lightning do beside those of other chains. */
export interface LightningSigner {
  signApiMessage(message: ApiMessage): Promise<string>
  /** Gives the address that logs in at a service. */
  lnurlAuth(params: Secrets & { lnurlDetail: LnurlDetails }): Promise<string>
}
