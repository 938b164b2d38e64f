/*
 * Hands a site's request, as it came, to the discovery log.
 */
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DappRequest } from '@shared/types/dappRequest'

export function logRequest(request: DappRequest): void {
  defaultLogger.discovery.dapp.dappRequest({ request })
}
